#pragma once
#include "engine/object/template.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// The route through the levels on the map: the completed part is lit, and the rest is dashed and locked.
class LevelPosManager : public Behaviour {
 public:
  void OnFirstFrame() override;

 private:
  void Link(Vec2 from, Vec2 to, bool flown);

  Template levelPrefab, flownWay, wayAhead;
  Ref<SceneObject> ways, levels, endNode;

  FIELDS(levelPrefab, flownWay, wayAhead, ways, levels, endNode)
};

// One level's marker on the map.
class LevelItemObj : public Behaviour {
 public:
  void SetLevel(int32_t num);
  void OnClickLevelItem();

 private:
  int32_t numLevel = 0;
  Ref<Label> lNumLevel;
  Ref<SceneObject> sBossObj, sLock, parentStar, fxLevelWaiting;
  Ref<UISprite> sStar1, sStar2, sStar3;

  FIELDS(lNumLevel, sBossObj, sLock, parentStar, fxLevelWaiting, sStar1, sStar2, sStar3)
  OPERATIONS(OnClickLevelItem)
};
