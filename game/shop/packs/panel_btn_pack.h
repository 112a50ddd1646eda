#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"

// The buttons at the side of the home screen and the map: the three packs, the card offer while one is on sale, and
// the membership, which only a share of the players see.
class PanelBtnPack : public Singleton<PanelBtnPack> {
 public:
  // Shows the card offer's button with its countdown exactly while an offer is on sale.
  void ShowButtonStart();

  void Button3Pack();
  void ButtonCardPack();
  void ButtonRoyalty();

  void OnEnabled() override;
  void OnFirstFrame() override { TestShowRoyalPack(); }

 private:
  void StartCountdown();
  void TestShowRoyalPack();

  Ref<SceneObject> btnCardPack, btnRoyalPack;
  Ref<Label> lCountdownBtnCardPack;
  RoutineHandle countdown_;

  FIELDS(btnCardPack, btnRoyalPack, lCountdownBtnCardPack)
  OPERATIONS(Button3Pack, ButtonCardPack, ButtonRoyalty)
};

// Holds the three packs' own buttons, for layouts that have them. It does nothing.
class ChangePositionBtnPack : public Behaviour {
 public:
  Ref<SceneObject> vipPack, premiumPack, starterPack;
  RefList<SceneObject> listPack;

  FIELDS(vipPack, premiumPack, starterPack)
};
