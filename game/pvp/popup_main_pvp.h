#pragma once
#include "game/pvp/bet_chooser.h"

// The first panel of "PVPMain": the player's card, the stake, the season, and the ways on.
class PopupMainPvP : public Behaviour {
 public:
  void SetBettingAmount(int32_t amount);
  void OnClickBtnFight();
  void ButtonLeaderboard();
  void ButtonLiveScore();
  void ButtonReward();
  void ButtonInvite();
  void OnClickBtnCreate();
  void OnClickBtnJoin();
  void OnClickBtnBack();

  // The reply to a search that no panel shows any more.
  void SCFindOpponentCallback(int32_t findState, int32_t timeout);

  void OnEnabled() override;

 private:
  void LoadUI();

  Ref<BetChooser> bets;
  Ref<Label> lSeasonEnd;

  FIELDS(bets, lSeasonEnd)
  OPERATIONS(SetBettingAmount, OnClickBtnFight, ButtonLeaderboard, ButtonLiveScore, ButtonReward, ButtonInvite,
             OnClickBtnCreate, OnClickBtnJoin, OnClickBtnBack)
};

// "Season ends in 1 d 3 h": the term with the days and hours left, each after this colour tag, which `end` closes.
std::string SeasonText(const std::string& term, int64_t seconds, const std::string& daysColour,
                       const std::string& hoursColour = "", const std::string& end = "");
