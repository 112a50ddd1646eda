#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "engine/draw/frames.h"
#include "engine/time/ease.h"

// Keyframes of a value. In data a list of keys, [time, value] or [time, value, ease]; the ease applies to the segment
// that leads to the key. For a Vec2 one number may stand for both components.
template <class T>
class Keys {
 public:
  bool empty() const { return keys_.empty(); }
  float end() const { return empty() ? 0 : keys_.back().time; }

  // Numbers, points and colours are interpolated; any other type jumps at its key.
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

// A part's pose relative to its rest pose: positions and angles are added, scales and colours are multiplied.
struct Pose {
  Vec2 at;
  float turn = 0;
  Vec2 scale{1, 1};
  Colour colour;
  int active = -1;  // -1: unchanged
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
  Frames frames;    // pictures shown in a loop
  float rate = 12;  // frames a second

  enum Channel { kAt = 1, kTurn = 2, kScale = 4, kColour = 8, kActive = 16, kFrames = 32 };
  int Channels() const;
  float end() const;
  Pose At(float time) const;

  void ReadJson(const Json& json);
  FIELDS(at, turn, scale, colour, alpha, active, frames, rate)
};

// An animation clip: a track for each part, and timed calls.
struct Clip {
  struct Call {
    float at = 0;
    std::string call;  // ":Shoot", "gun:Aim(3)"
    FIELDS(at, call)
  };

  float length = 0;  // by default the time of its last key or call
  bool loop = false;
  float speed = 1;
  // Keyed by the names of descendant objects; "" is the animated object itself. An object that follows a path should
  // keep its picture on a child, because the path and the animation would both set its position.
  std::map<std::string, Track> parts;
  std::vector<Call> calls;  // in the order of their times

  // nullptr when the clip does not animate that part.
  const Track* TrackOf(const std::string& part) const;
  // Fills in the defaults for what the data left out.
  void Complete();

  FIELDS(length, loop, speed, parts, calls)
};
