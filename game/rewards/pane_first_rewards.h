#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

enum class TypeShowPaneFirstRewards { PopupSelectLevel, PopupGameComplete };

// What the first victory in a level brings, with ticks once it was received.
class PaneFirstRewards : public Behaviour {
 public:
  // Gives the player the gifts of the level just won. The pane only tells about it, however often it opens.
  static void GrantRewards();
  // Whether the current level's gifts were already received.
  static bool isReceivedFirstRewards();

  void OnEnabled() override;

 private:
  TypeShowPaneFirstRewards typeShow = TypeShowPaneFirstRewards::PopupSelectLevel;
  Ref<UISprite> sGift1, sGift2, sGift3;
  Ref<Label> lNumGift1, lNumGift2, lNumGift3;
  Ref<SceneObject> sGift1Done, sGift2Done, sGift3Done;

  FIELDS(typeShow, sGift1, sGift2, sGift3, lNumGift1, lNumGift2, lNumGift3, sGift1Done, sGift2Done, sGift3Done)
};
