#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "engine/draw/frames.h"
#include "engine/time/ease.h"

// A value that changes through time. In data a list of keys, [time, value] or [time, value, ease]; the ease is that of
// the way to the key. For a Vec2 one number may stand for both.
template <class T>
class Keys {
 public:
  bool empty() const { return keys_.empty(); }
  float end() const { return empty() ? 0 : keys_.back().time; }

  // What is neither number, point nor colour changes at its key.
  T At(float time) const {
    size_t next = 0;
    while (next < keys_.size() && keys_[next].time <= time) ++next;
    if (next == 0) return keys_.front().value;
    const Key& last = keys_[next - 1];
    if constexpr (requires(T a, T b) { T(a + (b - a) * 0.5f); } && !std::is_same_v<T, bool>) {
      if (next == keys_.size()) return last.value;
      const Key& to = keys_[next];
      return Lerp(last.value, to.value, Eased(to.ease, (time - last.time) / (to.time - last.time)));
    } else {
      return last.value;
    }
  }

  void ReadJson(const Json& json) {
    keys_.clear();
    for (const Json& item : json.Items()) {
      const Json::List& parts = item.Items();
      if (parts.size() < 2 || parts.size() > 3) throw DataError("a key is [time, value] or [time, value, ease]");
      Key key{FromJson<float>(parts[0]), Value(parts[1]),
              parts.size() > 2 ? FromJson<Ease>(parts[2]) : Ease::InOutSine};
      if (!keys_.empty() && key.time <= keys_.back().time) throw DataError("keys must follow each other in time");
      keys_.push_back(key);
    }
  }

 private:
  struct Key {
    float time;
    T value;
    Ease ease;
  };

  static T Value(const Json& json) {
    if constexpr (std::is_same_v<T, Vec2>) {
      if (json.IsNumber()) return Vec2{1, 1} * FromJson<float>(json);
    }
    return FromJson<T>(json);
  }

  std::vector<Key> keys_;
};

// How a part stands at one moment, seen from how it rests: places and turns are added to its own, scales and colours
// multiplied with them.
struct Pose {
  Vec2 at;
  float turn = 0;
  Vec2 scale{1, 1};
  Colour colour;
  int active = -1;  // -1: as it rests
  int frame = -1;

  Pose Towards(const Pose& other, float share) const;
};

// What a clip does to one part.
struct Track {
  Keys<Vec2> at;
  Keys<float> turn;
  Keys<Vec2> scale;
  Keys<Colour> colour;
  Keys<float> alpha;
  Keys<bool> active;
  Frames frames;    // pictures shown one after the other, over and over
  float rate = 12;  // a second

  enum Channel { kAt = 1, kTurn = 2, kScale = 4, kColour = 8, kActive = 16, kFrames = 32 };
  int Channels() const;
  float end() const;
  Pose At(float time) const;

  void ReadJson(const Json& json);
  FIELDS(at, turn, scale, colour, alpha, active, frames, rate)
};

// A short movement: what happens to which part, and what is called when.
struct Clip {
  struct Call {
    float at = 0;
    std::string call;  // ":Shoot", "gun:Aim(3)"
    FIELDS(at, call)
  };

  float length = 0;  // left out, it ends with its last key or call
  bool loop = false;
  float speed = 1;
  // By the names of objects below; "" is the one that carries the animation. What flies along a path had better keep
  // its picture on a part, for the path and the animation would both place it.
  std::map<std::string, Track> parts;
  std::vector<Call> calls;  // in the order of their times

  // None when it leaves that part alone.
  const Track* TrackOf(const std::string& part) const;
  // Sets what data left out.
  void Complete();

  FIELDS(length, loop, speed, parts, calls)
};
