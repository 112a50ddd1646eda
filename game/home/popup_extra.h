#pragma once
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"

struct SCCoopPvPTournamentInfo;
struct SCMegaTournament;

// The hub of the modes beside the campaign: a card for the live event, the endless mode and each kind of match.
class PopupExtra : public Behaviour {
 public:
  void OnClickBtnEvent();
  void OnClickBtnEndless();
  void OnClickBtnPvP();
  void OnClickBtnTournament();
  void OnClickBtn2VS2();
  void OnClickBtnCoOp();  // no card of the hub calls it
  void OnClickBtnBack();

  void OnEnabled() override;

 private:
  void ShowRecords();
  Routine GetTournamentInfo();
  Routine AskForPvP();
  void OnMegaTournament(const SCMegaTournament& reply);
  void OnCoopPvPTournamentInfo(const SCCoopPvPTournamentInfo& reply);
  void RefreshPositionMenu();
  Routine CountDownEvent();
  void OnGoToPVP();
  // Whether the player has broken off too many matches of two against two today.
  static bool IsBanned();

  bool isMegaTournamentStart = false, is2vs2TournamentStart = false;  // these run, and their cards come first
  bool waitFromServer = false, canGoToPVP = false;  // the server was asked whether matches are open; it has said yes
  Ref<Label> lHighestWave, lWinrate, lRank, lEventCountdown;
  Ref<Label> lEndIn, lStartX4, lClaimedInReward, lEndIn2VS2;
  Ref<SceneObject> btnEvent, buttonWarningButtonPVP;
  Ref<ScrollView> scrollView;  // its first child holds the cards

  FIELDS(lHighestWave, lWinrate, lRank, lEventCountdown, lEndIn, lStartX4, lClaimedInReward, lEndIn2VS2, btnEvent,
         buttonWarningButtonPVP, scrollView)
  OPERATIONS(OnClickBtnEvent, OnClickBtnEndless, OnClickBtnPvP, OnClickBtnTournament, OnClickBtn2VS2, OnClickBtnCoOp,
             OnClickBtnBack)
};
