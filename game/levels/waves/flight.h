#pragma once
#include <string>
#include <vector>

#include "game/enemies/base_enemy_ai.h"

// The script of a scripted enemy, a file under content/flights: straight moves to fixed points, drawn for the left
// side. A level names it in place of a path.
struct Flight {
  static constexpr const char* kFolder = "flights";

  std::string path = "paths/dive";  // the enemy appears where this begins
  std::vector<DataTweenGoToPoint> tweenGoTPoint;
  Json attrSetPath;  // the fields of an AttrSetPath, for a move that ends with SwitchSNP

  // The moves of one enemy of a group: shifted by its place in the formation, then mirrored.
  std::vector<DataTweenGoToPoint> MovesFor(Vec2 shift, Vec2 side) const;

  static bool Exists(const std::string& name);
  void ReadJson(const Json& json);
  FIELDS(path, tweenGoTPoint, attrSetPath)
};
