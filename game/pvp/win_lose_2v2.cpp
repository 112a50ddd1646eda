#include "game/pvp/win_lose_2v2.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/pvp/info_bar.h"
#include "game/pvp/match.h"
#include "game/pvp/team_match.h"
#include "game/state/cache_pvp.h"

COMPONENT(TeamResultRow)
COMPONENT(WinLose2v2)

namespace {

using Team = CoopPvPTeamData;

// "Season score: 120 (+20)    Gold: +100"
std::string GainsText(const CoopPvPPlayerData& member, int32_t result) {
  const int32_t change = member.seasonScoreRewards;
  const std::string marked = change >= 0 ? " [00ff00](+" : " [ff0000](";
  const int64_t stake = member.player->code == CachePvp::Code() ? Match::Taken(member.goldBet) : member.goldBet;
  const std::string gold = result == Team::DRAWN ? "+0" : (result > 0 ? "+" : "-") + std::to_string(stake);
  return ScriptLocalization::season_score() + ": " +
         GameContext::FormatNumber(member.player->pvP2vs2SeasonData->score) + marked + std::to_string(change) +
         ")[-]    " + ScriptLocalization::gold() + ": " + gold;
}

}  // namespace

void TeamResultRow::Show(const CoopPvPPlayerData& member, int32_t result, const std::vector<int32_t>& scores) {
  constexpr float kShortest = 190, kGain = 284;
  member_ = std::make_shared<const CoopPvPPlayerData>(member);
  Get<PlayerCard>()->Show(*member.player);
  background->SetPicture(member.player->code == CachePvp::Code() ? "ui_row_own" : "ui_row");
  lSeasonScore->SetText(member.player->pvP2vs2SeasonData ? GainsText(member, result) : "");
  lScore->SetText(ScoreText(member.score, std::max(member.scoreBonus, 0)));
  sStatus->object().SetActive(false);

  // Equal players share the lower place. If all are equal, each has the full bar.
  const auto place = std::ranges::count_if(scores, [&](int32_t each) { return each >= member.score; });
  const auto [least, most] = std::ranges::minmax(scores);
  const float share = most == least ? 1 : float(member.score - least) / float(most - least);
  sRank->SetPicture("2v2rank_" + std::to_string(place));
  sBar->SetWidth(float(int32_t(share * kGain + kShortest)));
}

void TeamResultRow::ShowStatus(const char* status) {
  sStatus->object().SetActive(true);
  sStatus->SetPicture(status);
  lStatus->SetText(status == STATUS_READY ? ScriptLocalization::ready() : ScriptLocalization::quit());
}

void TeamResultRow::ShowInfo() {
  if (member_) PopupManager::Instance()->ShowProfilePopup(*member_->player);
}

// ---- the screen

void WinLose2v2::OnEnabled() {
  Messages::Listen(EventName::PVP::SCCoopPvPRematch, WhileEnabled(this), &WinLose2v2::OnSCCoopPvPRematch);
  MatchResult::OnEnabled();
}

// The scene opens the button for free gold, which would cover the first player.
void WinLose2v2::OnLateFrame() { PopupManagerPelar::Instance()->HidePanelBtnVideoTop(); }

// The winners stand above, or after a draw the room's first team.
void WinLose2v2::RefreshUI() {
  room_ = TeamMatch::result;
  if (!room_) return;
  lTime2v2->SetText(MinutesText(room_->playTime));
  std::vector<int32_t> all;
  for (const Team& team : room_->teams) {
    for (const CoopPvPPlayerData& member : team.members) all.push_back(member.score);
  }
  for (size_t index = 0; index < room_->teams.size(); ++index) {
    const Team& team = room_->teams[index];
    const size_t half = team.result == Team::DRAWN ? index : team.result > 0 ? 0 : 1;
    titles[half]->SetText(team.result == Team::DRAWN ? ScriptLocalization::draw()
                          : team.result > 0          ? ScriptLocalization::victory()
                                                     : ScriptLocalization::defeat());
    scores[half]->SetText(GameContext::FormatNumber(team.score));
    for (size_t place = 0; place < team.members.size(); ++place) {
      const Ref<TeamResultRow>& row = rows[2 * half + place];
      row->Show(team.members[place], team.result, all);
      if (index != size_t(CachePvp::myTeamIndex)) continue;
      (place == size_t(CachePvp::myIndex) ? mine_ : teammate_) = row;
    }
  }
  const Team& team = TeamMatch::MyTeam(*room_);
  isTeammateOut = team.members.at(size_t(CachePvp::myTeammateIndex)).state == CoopPvPPlayerData::STATE_OUT;
  if (isTeammateOut) teammate_->ShowStatus(TeamResultRow::STATUS_QUIT);
  OfferRematch(!isTeammateOut);
}

void WinLose2v2::OnClickBtnBack() {
  CSCoopPvPRematch{.type = CSCoopPvPRematch::TYPE_NOT_REMATCH}.Send();
  Match::Forfeit();
  MatchResult::OnClickBtnBack();
}

// ---- the rematch

void WinLose2v2::OfferRematch(bool isOffered) {
  buttonRematchActive->SetActive(isOffered);
  buttonRematchDeactive->SetActive(!isOffered);
}

bool WinLose2v2::CanStake() { return !room_ || Gates::CanPay(Purse::Gold, TeamMatch::MySelf(*room_).goldBet); }

void WinLose2v2::ClickButtonRematch() {
  SoundManager::PlayClickButton();
  if (!Gates::Online() || !CanStake()) return;
  OfferRematch(false);
  Match::Await();
  CSCoopPvPRematch{.type = CSCoopPvPRematch::TYPE_REMATCH}.Send();
}

// It takes nothing back.
void WinLose2v2::ClickButtonRematchDeactive() {
  if (!CanStake()) return;
  isTeammateOut ? ShowRefusal(ScriptLocalization::msg_your_teammate_out(), kShortToast) : OfferRematch(true);
}

void WinLose2v2::OnSCCoopPvPRematch(const SCCoopPvPRematch& reply) {
  const bool isMine = reply.code == CachePvp::Code();
  if (reply.status != SCMessage::SUCCESS) {
    ShowRefusal(Label::Literal(reply.message));
    if (isMine && !isTeammateOut) OfferRematch(true);
  } else if (isMine && mine_) {
    mine_->ShowStatus(TeamResultRow::STATUS_READY);
    OfferRematch(false);
  } else if (reply.code == CachePvp::MyTeamate.code && teammate_) {
    isTeammateOut = reply.type == SCCoopPvPRematch::TYPE_NOT_REMATCH;
    teammate_->ShowStatus(isTeammateOut ? TeamResultRow::STATUS_QUIT : TeamResultRow::STATUS_READY);
    if (isTeammateOut) OfferRematch(false);
  }
}
