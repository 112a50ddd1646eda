#pragma once
#include "engine/draw/sprite.h"
#include "game/map/level_item_obj.h"

// One stop of the route on the map: a level's icon, the line that leads to it, a cloud, and on some nodes the badge of
// an extra level or the title of a world. LevelPosManager moves and renumbers it as the map scrolls.
class LevelNode : public Behaviour {
 public:
  int32_t Level() const { return levelObject->level(); }
  void SetLevel(int32_t level);

  // The line from the node before to this one, in this node's space.
  const std::vector<Vec2>& route() const { return lineRenderer->points; }
  void SetRoute(const std::vector<Vec2>& points) {
    lineRenderer->points = lineCore->points = lineAhead->points = points;
  }

 private:
  Ref<LevelItemObj> levelObject;
  Ref<Line> lineRenderer, lineCore;  // lit, up to the highest open level
  Ref<Line> lineAhead;               // dashed, beyond it
  Ref<Sprite> cloud;
  Ref<LevelExtra> levelExtra;
  Ref<Label> lWorld, lWorldName;

  FIELDS(levelObject, lineRenderer, lineCore, lineAhead, cloud, levelExtra, lWorld, lWorldName)
};
