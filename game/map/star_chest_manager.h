#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/map/star_chest.h"

// A chest on the map's panel. It pulses while it can be claimed, and has a tick afterwards.
class StarChestButton : public Behaviour {
 public:
  void Show(StarChest chest);
  void OnClickBtnChest();

 private:
  StarChest chest_;
  Ref<UISprite> sChest;
  Ref<Label> lRequireStars;
  Ref<SceneObject> tickSprite, shine;

  FIELDS(sChest, lRequireStars, tickSprite, shine)
  OPERATIONS(OnClickBtnChest)
};

// The panel at the bottom of the map: the stars and the four chests of the world in view.
class StarChestManager : public Behaviour {
 public:
  void OnCreated() override;

 private:
  void ShowWorld(int32_t world);

  int32_t currentWorld = 1;
  Ref<Label> lWorld, lLevelNumber, lTotalStars;
  Ref<UISprite> sStar, sProgress;
  std::vector<Ref<StarChestButton>> chests;  // the extra chest comes last

  FIELDS(lWorld, lLevelNumber, lTotalStars, sStar, sProgress, chests)
};
