#pragma once
#include <string>
#include <vector>

#include "engine/draw/picture.h"

// The frames of an animation: pictures whose names are one prefix and a number, boom_0, boom_1 ... In data the prefix,
// "boom_", or the full name of a single picture.
class Frames {
 public:
  Frames() = default;
  Frames(const std::string& name);

  bool empty() const { return pictures_.empty(); }
  int count() const { return int(pictures_.size()); }
  const PictureName& operator[](int n) const { return pictures_[size_t(n)]; }

  void ReadJson(const Json& json);

 private:
  std::vector<PictureName> pictures_;
};
