#include "game/pvp/win_lose_pvp.h"

#include <cstdlib>

#include "engine/time/tween.h"
#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/match_messages.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/info_bar.h"
#include "game/pvp/invitation.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/social/medal_rank_title.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(WinLosePvP)
COMPONENT(PopupCongratulationPVP)

namespace {

constexpr int32_t kLowestRating = 1000;  // medals count from here

// What the screen says of a result: the picture behind the title, the title, and the signs before gold and rating.
struct ResultLook {
  int32_t result;
  const char *picture, *title, *gold, *rating;
};
constexpr ResultLook kLooks[] = {{Mp::Pvp::PlayerResult::LOSE, "ingame_title_3", ScriptTerms::lose, "", ""},
                                 {Mp::Pvp::PlayerResult::DRAWN, "ingame_title_1", ScriptTerms::draw, "+", ""},
                                 {Mp::Pvp::PlayerResult::WIN, "ingame_title_1", ScriptTerms::win, "+", "+"}};

}  // namespace

void WinLosePvP::RefreshUI() {
  lTimeNumber->SetText(MinutesText(CachePvp::PlayTime));
  const bool isDuel = CachePvp::typePVP == MatchKind::kDuel;
  for (const Ref<SceneObject>& block : {gResult, gUserRank, buttonRank}) block->SetActive(isDuel);
  gTournament->SetActive(CachePvp::typePVP == MatchKind::kTournament);
  buttonReplay->SetActive(isDuel && VuroCacheGame::GetBettingAmountPvP() == 0);
  ShowOpponent();
  const auto& mine = CachePvp::MyResult;
  if (!mine) return;
  scoreText->SetText(ScoreText(mine->score, mine->scoreBonus));
  for (const ResultLook& look : kLooks) {
    if (look.result != mine->result) continue;
    sTitle->SetPicture(look.picture);
    lTitle->SetTerm(look.title);
    const int64_t gold = mine->result == Mp::Pvp::PlayerResult::DRAWN ? 0 : mine->goldBet;
    const int64_t taken = Match::Taken(std::abs(gold));
    goldText->SetText(look.gold + GameContext::FormatNumber(gold < 0 ? -taken : taken));  // a lost one has a minus
    lElo->SetText(look.rating + std::to_string(mine->exp));
  }
  if (mine->tournamentInfo) lWinNeedValue->SetText(std::to_string(mine->tournamentInfo->nextRewardIn));
  if (isDuel) ShowEffect(Match::rankBefore, mine->playerLevel.value_or(Match::rankBefore));
}

void WinLosePvP::ShowOpponent() {
  if (CachePvp::Opponent) opponent->Show(*CachePvp::Opponent);
  if (CachePvp::Opponent && CachePvp::typePVP == MatchKind::kTournament) {
    const Mp::Pvp::PlayerLevel level = CachePvp::Opponent->megaPlayerLevel.value_or(Mp::Pvp::PlayerLevel());
    opponent->Get<PlayerCard>()->lElo->SetText(ScriptLocalization::elo_key() + ": " +
                                               GameContext::FormatNumber(level.elo));
  }
  if (CachePvp::OpponentResult)
    lScoreOpponent->SetText(ScoreText(CachePvp::OpponentResult->score, CachePvp::OpponentResult->scoreBonus));
}

// ---- the medals

void WinLosePvP::ShowRank(const Mp::Pvp::PlayerLevel& rank) {
  sRank->SetPicture(MedalRankTitle::PictureOf(rank));
  lRank->SetText(MedalRankTitle::TextOf(rank));
}

void WinLosePvP::ShowEffect(const Mp::Pvp::PlayerLevel& current, const Mp::Pvp::PlayerLevel& target) {
  constexpr float kWait = 2, kSeconds = 2;
  ShowRank(current);
  medals->Show(current);
  lBonusMedal->SetText(ScriptLocalization::elo_key() + ": " + GameContext::FormatNumber(target.elo));
  temp = current.elo / MedalRow::kPointsOfMedal * MedalRow::kPointsOfMedal;
  currentStar = current.medal;
  if (target.elo == current.elo) return;
  const bool rises = target.elo > current.elo;
  Change(this, float(current.elo), float(target.elo), kSeconds,
         [this, target, rises](float rating) { rises ? Climb(rating, target) : Fall(rating, target); })
      .Delay(kWait)
      .RealTime()
      .Ease(rises ? Ease::OutQuad : Ease::InQuad)
      .OwnedBy(this);
}

// Each takes one step at most; the next update catches up.
void WinLosePvP::Climb(float rating, const Mp::Pvp::PlayerLevel& target) {
  if (rating >= float(temp + MedalRow::kPointsOfMedal)) {
    temp += MedalRow::kPointsOfMedal;
    if (currentStar < medals->count())
      medals->Gain(currentStar++);
    else
      ChangeRank(target, 0);
  }
  medals->ShowPoints(rating);
}

void WinLosePvP::Fall(float rating, const Mp::Pvp::PlayerLevel& target) {
  if (temp > kLowestRating && rating < float(temp)) {
    temp -= MedalRow::kPointsOfMedal;
    if (currentStar > 0)
      medals->Lose(--currentStar);
    else
      ChangeRank(target, MedalRankTitle::MedalsOf(target));
  }
  medals->ShowPoints(rating);
}

void WinLosePvP::ChangeRank(const Mp::Pvp::PlayerLevel& target, int32_t lit) {
  ShowRank(target);
  medals->Show(target, lit);
  currentStar = lit;
  PopupManager::Instance()->ShowCongratulation();
}

// ---- buttons

void WinLosePvP::OnClickButtonLeaderboardPVP() { PopupManager::Instance()->ShowRankingPVP(false); }

void WinLosePvP::OnClickButtonReplay() {
  SoundManager::PlayClickButton();
  if (CachePvp::Opponent && Gates::Online()) ChallengePlayer(CachePvp::Opponent->code);
}

void WinLosePvP::ShowInfo() {
  if (CachePvp::Opponent) PopupManager::Instance()->ShowProfilePopup(*CachePvp::Opponent);
}

// ---- the notice of a new rank

// A notice after a draw keeps its words.
void PopupCongratulationPVP::ShowCongratulation() {
  if (!CachePvp::MyResult) return;
  lRank->SetText(MedalRankTitle::TextOf(CachePvp::PlayerLevel));
  sRank->SetPicture(MedalRankTitle::PictureOf(CachePvp::PlayerLevel));
  const int32_t result = CachePvp::MyResult->result;
  if (result == 0) return;
  lMessage->SetTerm(result > 0 ? ScriptTerms::msg_pvp_rank_up : ScriptTerms::msg_pvp_rank_down);
  lCongratulation->SetTerm(result > 0 ? ScriptTerms::title_pvp_rank_up : ScriptTerms::title_pvp_rank_down);
  result > 0 ? SoundManager::PlayGameWinPopup() : SoundManager::PlayShowPopup();
}

void PopupCongratulationPVP::OnClickBack() { PopupManager::Instance()->HideCongratulation(); }
