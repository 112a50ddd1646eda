#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

enum class TypeShowPaneFirstRewards { PopupSelectLevel, PopupGameComplete };

// Shows the rewards for a level's first victory, ticked once they were received.
class PaneFirstRewards : public Behaviour {
 public:
  // Grants the rewards of the level just won. The pane itself only displays them.
  static void GrantRewards();
  // Whether the current level's gifts were already received.
  static bool isReceivedFirstRewards();

  void OnEnabled() override;

 private:
  Routine MarkReceived();

  TypeShowPaneFirstRewards typeShow = TypeShowPaneFirstRewards::PopupSelectLevel;
  Ref<UISprite> sGift1, sGift2, sGift3;
  Ref<Label> lNumGift1, lNumGift2, lNumGift3;
  Ref<SceneObject> sGift1Done, sGift2Done, sGift3Done;

  FIELDS(typeShow, sGift1, sGift2, sGift3, lNumGift1, lNumGift2, lNumGift3, sGift1Done, sGift2Done, sGift3Done)
};
