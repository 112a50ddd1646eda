#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/rewards/quests/achievement.h"

// The row of one achievement: a star for each tier, the bar to the next target, and the button with its gift.
class ItemAchievements : public Behaviour {
 public:
  void ShowDataItemStart(const Achievement& achievement);
  void Btn_Reward();

 private:
  void ShowStars();
  void ShowButton();

  Ref<UISprite> sBG, icon, sFillBar, sGilfInButton;
  Ref<Label> title, lFillBar, lReward, lNumGilfInButton;
  Ref<SceneObject> sItemListStars, btnReward_Obj, sGlowInButton, sBgButtonFinish;
  Achievement shown_;

  FIELDS(sBG, icon, sFillBar, sGilfInButton, title, lFillBar, lReward, lNumGilfInButton, sItemListStars, btnReward_Obj,
         sGlowInButton, sBgButtonFinish)
  OPERATIONS(Btn_Reward)
};

// The tab of the achievements. It is sorted when it opens, and not again after a claim.
class PopupAchievements : public Behaviour {
 public:
  void ShowDataStartAllItem();

 private:
  Ref<SceneObject> list;

  FIELDS(list)
};
