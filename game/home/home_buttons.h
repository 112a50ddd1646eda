#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"

namespace Mp::Pvp {
struct Player;
}

// The buttons of the home screen that need no server. Those of the calendar, the wheel and the boxes are RewardButtons.
class HomeButton : public Behaviour {
 public:
  void ButtonPlay();
  void OnClickButtonExtra();
  void ButtonSetup();
  void ButtonShop();
  void Button_ShowVip();
  void OnClickBtnPromoteEvent();
  OPERATIONS(ButtonPlay, OnClickButtonExtra, ButtonSetup, ButtonShop, Button_ShowVip, OnClickBtnPromoteEvent)
};

// The button of the campaign's ranking.
class UIButtonJorvo : public Behaviour {
 public:
  void ButtonRanking();
  OPERATIONS(ButtonRanking)
};

// The buttons of the settings and of the random card shop, for screens other than the home screen.
class ButtonDontDestroy : public Behaviour {
 public:
  void ButtonSetup();
  void ButtonShop();
  OPERATIONS(ButtonSetup, ButtonShop)
};

// Shows on its object's PlayerCard who the player is online, and opens their profile.
class BtnInfoPvP : public DruSingleton<BtnInfoPvP> {
 public:
  void OnClickMe();
  void ShowPlayer(const Mp::Pvp::Player& player);

  void OnCreated() override;
  void OnEnabled() override { Redraw(); }

 private:
  void Redraw();

  Ref<SceneObject> newcomer;  // shown in place of a name until the first log-in

  FIELDS(newcomer)
  OPERATIONS(OnClickMe)
};

// The mail button of the top-right column. While mail is unread it shows the count and asks for attention.
class ButtonMailBox : public Behaviour {
 public:
  void bClickShowMailBox();
  void ReloadUI();

  void OnCreated() override;

 private:
  Ref<SceneObject> badge;
  Ref<Label> lCount;

  FIELDS(badge, lCount)
  OPERATIONS(bClickShowMailBox)
};
