#pragma once
#include "game/pvp/match_card.h"
#include "game/pvp/match_result.h"

// The result of a match, in the scene "PVPEndGame". It shows what Match has settled: the scores, the gold, and how the
// rating moves the medals.
class WinLosePvP : public MatchResult {
 public:
  void OnClickButtonLeaderboardPVP();
  void OnClickButtonReplay();
  void ShowInfo();

 protected:
  void RefreshUI() override;

 private:
  void ShowOpponent();
  // Moves the medals from the rank before the match to that after it.
  void ShowEffect(const Mp::Pvp::PlayerLevel& current, const Mp::Pvp::PlayerLevel& target);
  void ShowRank(const Mp::Pvp::PlayerLevel& rank);
  void Climb(float rating, const Mp::Pvp::PlayerLevel& target);
  void Fall(float rating, const Mp::Pvp::PlayerLevel& target);
  void ChangeRank(const Mp::Pvp::PlayerLevel& target, int32_t medals);

  Ref<Label> lTimeNumber, scoreText, goldText, lTitle, lElo, lRank, lScoreOpponent, lWinNeedValue, lBonusMedal;
  Ref<UISprite> sTitle, sRank;
  Ref<MedalRow> medals;
  Ref<MatchCard> opponent;
  Ref<SceneObject> buttonReplay, buttonRank;
  Ref<SceneObject> gResult, gUserRank, gTournament;  // the blocks of the duel, and that of the tournament

  // The animation of the medals.
  int32_t temp = 0;         // the rating at the last step, a multiple of 10
  int32_t currentStar = 0;  // medals that are lit

  FIELDS(lTimeNumber, scoreText, goldText, lTitle, lElo, lRank, lScoreOpponent, lWinNeedValue, lBonusMedal, sTitle,
         sRank, medals, opponent, buttonReplay, buttonRank, gResult, gUserRank, gTournament)
  OPERATIONS(OnClickBtnBack, OnClickButtonLeaderboardPVP, OnClickButtonReplay, ShowShop, ShowInfo)
};

// Tells of a new medal rank.
class PopupCongratulationPVP : public Behaviour {
 public:
  void OnClickBack();

  void OnEnabled() override { ShowCongratulation(); }

 private:
  void ShowCongratulation();

  Ref<Label> lCongratulation, lRank, lMessage;
  Ref<UISprite> sRank;

  FIELDS(lCongratulation, lRank, lMessage, sRank)
  OPERATIONS(OnClickBack)
};
