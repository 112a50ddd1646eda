#pragma once
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "engine/data/vec.h"

// A drawing, as it lies in an atlas page. Sizes are in screen units; 100 of them are one world unit.
struct Picture {
  std::string name;
  Vec2 size;
  Vec2 pivot;  // its own zero, from its lower left corner
  // How far from its edges it is cut when it stretches in nine parts; zero where it doesn't.
  float left = 0, top = 0, right = 0, bottom = 0;
  float rim = 0;       // light reaches so far beyond the thing itself
  bool light = false;  // adds to what lies below
  int page = 0;
  Rect uv;                        // low is the lower left corner of the drawing
  const Picture* twin = nullptr;  // the lights alone, of the same size: the drawing NAME_light

  static const Picture* Find(const std::string& name);  // none for an unknown name
  static const Picture& White();                        // an even white, for plain areas

  // Pictures whose names differ only in their ending number, in order: frames of an animation.
  static std::vector<const Picture*> Frames(const std::string& prefix);

  // Where it lies around its zero, in screen units.
  Rect Area() const { return {-pivot, size - pivot}; }
};

// A picture named by data or code. An unknown name draws nothing; in data it is a fault of the content.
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
