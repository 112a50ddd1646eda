#pragma once
#include "engine/ui/sprite.h"
#include "game/frame/singleton.h"

// The switch between Normal, Hard and Hell at the top of the map.
class ChangeDifficultCampaign : public Singleton<ChangeDifficultCampaign> {
 public:
  void ButtonNomal() { Choose(0); }
  void ButtonHard() { Choose(1); }
  void ButtonHell() { Choose(2); }
  // Repaints the switch for the saved difficulty.
  void ChangeData();

  void OnEnabled() override { ChangeData(); }

 private:
  void Choose(size_t index);

  Ref<UISprite> sNomal, sHard, sHell;  // each has a `sign` for the lock and its `words`
  Ref<UISprite> sIconStarTop;

  FIELDS(sNomal, sHard, sHell, sIconStarTop)
  OPERATIONS(ButtonNomal, ButtonHard, ButtonHell)
};
