#pragma once
#include "engine/draw/line.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/map/boss_portrait.h"

// The icon of a level: a pad with its number, a lock or the world's boss, and the stars earned in the chosen
// difficulty. A tap on an open one opens the pre-level popup. Its object is named after the level, "level12".
class LevelItemObj : public Behaviour {
 public:
  int32_t level() const { return numLevel; }
  void SetLevel(int32_t num);
  void OnClickLevelItem();

 private:
  void SetPad(const std::string& picture);
  void ShowBoss();

  int32_t numLevel = 0;
  std::vector<std::string> bosses;  // by world
  Ref<UISprite> bgNode, light;
  Ref<Label> lNumLevel, lBossName;
  Ref<BossPortrait> sBossObj;
  Ref<SceneObject> sLock, parentStar, fxLevelWaiting;
  Ref<UISprite> sStar1, sStar2, sStar3;

  FIELDS(bosses, bgNode, light, lNumLevel, lBossName, sBossObj, sLock, parentStar, fxLevelWaiting, sStar1, sStar2,
         sStar3)
  OPERATIONS(OnClickLevelItem)
};

// The badge of the extra level beside a level. It opens together with that level, and shows the ship that it asks for.
// Its object is named after the level, "extra10".
class LevelExtra : public Behaviour {
 public:
  void SetLevel(int32_t number);
  void OnClickLevelExtra();

 private:
  int32_t level = 0;
  Ref<Line> link;  // to the level's own pad
  Ref<UISprite> pad, sIconAircraft;
  Ref<SceneObject> sLock;
  std::vector<Ref<UISprite>> sStars;

  FIELDS(link, pad, sIconAircraft, sLock, sStars)
  OPERATIONS(OnClickLevelExtra)
};
