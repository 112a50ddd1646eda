#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/file_of.h"
#include "engine/draw/clip.h"
#include "engine/draw/tinted.h"
#include "engine/draw/visual.h"
#include "engine/object/event.h"

// A skeletal figure: a tree of pictures, their animations, and the pictures that each skin replaces. A file under
// content/figures.
struct FigureData {
  static constexpr const char* kFolder = "figures";

  struct Part {
    std::string name, on;  // `on` is the parent part, which is listed earlier; empty for the root
    PictureName picture;
    Vec2 at;
    float turn = 0;
    Vec2 scale{1, 1};

    void ReadJson(const Json& json) { ReadKnownFields(json, *this); }
    FIELDS(name, on, picture, at, turn, scale)
  };
  struct Animation : Clip {
    void ReadJson(const Json& json) { ReadKnownFields(json, *this); }
  };

  std::vector<Part> parts;  // in the order in which they are drawn
  std::map<std::string, Animation> animations;
  std::map<std::string, std::map<std::string, PictureName>> skins;

  // The index of a part; throws DataError for an unknown name.
  size_t PartNumber(const std::string& name) const;
  void ReadJson(const Json& json);
  FIELDS(parts, animations, skins)
};

// Shows a skeletal figure with one of its skins and animations.
class Figure : public Visual, public Tinted {
 public:
  bool mirrored = false;
  float speed = 1;
  bool realTime = false;
  Colour tint;
  Event<std::string> onStart, onComplete;  // both pass the animation's name; onComplete is raised after each loop too

  std::vector<std::string> animations() const;  // sorted by name, as the skins are
  std::vector<std::string> skins() const;
  const std::string& animation() const { return playing_; }

  // Starts an animation, unless that one is already looping. An unknown name is logged and changes nothing.
  void Play(std::string animation, bool loop);
  void Loop(std::string animation) { Play(std::move(animation), true); }
  void PlayOnce(std::string animation) { Play(std::move(animation), false); }
  void SetSkin(std::string skin);

  Colour colour() const override { return tint; }
  void SetColour(Colour colour) override { tint = colour; }

  void OnCreated() override;
  void OnAnimation() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

 private:
  // The world pose of the n-th part.
  struct Stand {
    Transform place;
    Colour colour;
    const Picture* picture;
  };
  const std::vector<Stand>& Stands() const;

  FileOf<FigureData> figure;
  std::string start = "idle", skin;
  std::string playing_;
  const FigureData::Animation* clip_ = nullptr;
  bool loop_ = false;
  float time_ = 0;
  std::vector<const Picture*> pictures_;  // the current skin's picture for each part

  FIELDS_AND(Visual, figure, start, skin, mirrored, speed, realTime, tint, onStart, onComplete)
  OPERATIONS(Loop, PlayOnce, SetSkin)
};
