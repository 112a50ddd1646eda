#pragma once
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"

// The hub of the modes beside the campaign: a card for the live event, the endless mode and each kind of match. The
// matches aren't built yet; behind their gates they open placeholders.
class PopupExtra : public Behaviour {
 public:
  void OnClickBtnEvent();
  void OnClickBtnEndless();
  void OnClickBtnPvP();
  void OnClickBtnTournament();
  void OnClickBtn2VS2();
  void OnClickBtnBack();

  void OnEnabled() override;

 private:
  void ShowRecords();
  void RefreshPositionMenu();
  Routine CountDownEvent();

  Ref<Label> lHighestWave, lWinrate, lRank, lEventCountdown;
  Ref<SceneObject> btnEvent, buttonWarningButtonPVP;
  Ref<ScrollView> scrollView;  // its first child holds the cards

  FIELDS(lHighestWave, lWinrate, lRank, lEventCountdown, btnEvent, buttonWarningButtonPVP, scrollView)
  OPERATIONS(OnClickBtnEvent, OnClickBtnEndless, OnClickBtnPvP, OnClickBtnTournament, OnClickBtn2VS2, OnClickBtnBack)
};

// A scene that stands in for a screen which isn't built yet. Its button and the back key lead home.
class PlaceholderScene : public Behaviour {
 public:
  void GoHome();
  OPERATIONS(GoHome)

  void OnCreated() override;
};
