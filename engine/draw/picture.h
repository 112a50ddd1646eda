#pragma once
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "engine/data/vec.h"

// A drawing, as it lies in an atlas page. Sizes are in screen units; 100 of them are one world unit.
struct Picture {
  std::string name;
  Vec2 size;
  Vec2 pivot;  // its origin, measured from its lower left corner
  // The nine-slice borders; all zero for a picture that is not sliced.
  float left = 0, top = 0, right = 0, bottom = 0;
  float rim = 0;       // the margin of glow around the object itself
  bool light = false;  // blended additively
  int page = 0;
  Rect uv;                        // low is the lower left corner of the drawing
  std::vector<Rect> lit;          // if given, the texture is empty but for these parts, such as the stars of a sky
  const Picture* twin = nullptr;  // the glow layer: the drawing NAME_light, of the same size

  static const Picture* Find(const std::string& name);  // nullptr for an unknown name
  static const Picture& White();                        // solid white, for plain areas

  // Pictures whose names differ only in their ending number, in order: frames of an animation.
  static std::vector<const Picture*> Frames(const std::string& prefix);

  // Its rectangle around its origin, in screen units.
  Rect Area() const { return {-pivot, size - pivot}; }
};

// A picture named by data or code. An unknown name draws nothing; in data it fails the content check.
class PictureName {
 public:
  PictureName() = default;
  PictureName(const std::string& name) : name_(name), picture_(Picture::Find(name)) {}
  PictureName(const char* name) : PictureName(std::string(name)) {}

  const std::string& str() const { return name_; }
  const Picture* Get() const { return picture_; }
  explicit operator bool() const { return picture_; }
  bool operator==(const PictureName& other) const { return name_ == other.name_; }

  void ReadJson(const Json& json);

 private:
  std::string name_;
  const Picture* picture_ = nullptr;
};
