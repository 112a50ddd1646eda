#pragma once
#include "engine/draw/line.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/map/boss_portrait.h"
#include "game/net/records/player.h"
#include "game/social/avatar.h"

// The icon of a level: a pad with its number, a lock or the world's boss, and the stars earned in the chosen
// difficulty, and the friends who have got so far. A tap on an open one opens the pre-level popup. Its object is named
// after the level, "level12".
class LevelItemObj : public Behaviour {
 public:
  int32_t level() const { return numLevel; }
  void SetLevel(int32_t num);
  void OnClickLevelItem();
  // Opens the friend's profile, or the strip with several.
  void OnClickAvatar();

  void OnCreated() override;

 private:
  void ShowFriends();
  void SetPad(const std::string& picture);
  void ShowBoss();

  int32_t numLevel = 0;
  std::vector<std::string> bosses;  // by world
  Ref<UISprite> bgNode, light;
  Ref<Label> lNumLevel, lBossName;
  Ref<BossPortrait> sBossObj;
  Ref<SceneObject> sLock, parentStar, fxLevelWaiting;
  Ref<UISprite> sStar1, sStar2, sStar3;
  std::vector<Mp::Pvp::Player> listPlayer;                // the friends here
  Ref<SceneObject> gameObjectAvatar1, gameObjectAvatar2;  // the mark of a friend, and of more than one
  Ref<Avatar> sAvatar;

  FIELDS(bosses, bgNode, light, lNumLevel, lBossName, sBossObj, sLock, parentStar, fxLevelWaiting, sStar1, sStar2,
         sStar3, gameObjectAvatar1, gameObjectAvatar2, sAvatar)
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
