/*
 * Runs the lobby of two against two, from the season's news to a search or an invitation. A good
 * season reply goes to ShowSeason, which sets isEnd and timeRemaining, draws the rewards and
 * starts the countdown; when that runs out, it asks for the season again and the circle starts
 * anew. Introduce repeats the greeting and the requests after each login. The stake is kept in
 * VuroCacheGame, and CanStake checks it before a search or an invitation.
 */
#include "game/pvp/popup_pvp_2v2.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/connect_manager.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/team_match.h"
#include "game/state/tormek_mail.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupPVP2v2)

void PopupPVP2v2::OnEnabled() {
  using namespace EventName;
  // Subscribed before Introduce sends its requests, so that a quick reply isn't missed.
  Messages::Listen(PVP::CoopPvPTournamentInfo, WhileEnabled(this), &PopupPVP2v2::OnCoopPvPTournamentInfo);
  Messages::Listen(PVP::CoopPvPSeasonRewardedInfo, WhileEnabled(this), &PopupPVP2v2::OnCoopPvPSeasonRewardedInfo);
  Messages::Listen(ChangeProperties::UpdatePlayerInfo, WhileEnabled(this), &PopupPVP2v2::ShowSelf);
  ExtensionMethods::Delay(*this, 0.1f,
                          [] { CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_COOP_PVP_MAIN_2v2}.Send(); });
  const BetChooser::Bets amounts = BetChooser::BetsOf(CachePvp::listGoldBet2vs2());
  // A stake that is no longer on offer gives way to the first one, before the chooser is given the
  // current amount.
  if (std::ranges::count(amounts, VuroCacheGame::GetBettingAmountPvP2v2()) == 0) SetBettingAmount(amounts[0]);
  bets->Show(amounts, VuroCacheGame::GetBettingAmountPvP2v2());
  ShowSelf();
  lTime->SetText("");
  // A season already in the cache is drawn at once, without waiting for the server.
  if (CachePvp::coopPvPTournamentInfo) ShowSeason(*CachePvp::coopPvPTournamentInfo);
  Start(Introduce());
}

Routine PopupPVP2v2::Introduce() {
  // The first pass doesn't ask for a season that is cached. Later passes follow a new login, when
  // the cached one may be out of date, so isKnown is cleared and the request is sent.
  for (bool isKnown = bool(CachePvp::coopPvPTournamentInfo);; isKnown = false, co_await NextLogin()) {
    if (CachePvp::isConnectServer) ConnectManager::HandShake();
    if (!isKnown) CSCoopPvPTournamentInfo{}.Send();
    PvpUtil::SendUpdatePlayer("");
  }
}

void PopupPVP2v2::ShowSelf() {
  // A local copy of the player, into which the 2v2 season data from its own cache is put for the
  // card.
  Mp::Pvp::Player player = CachePvp::MyInfo();
  player.pvP2vs2SeasonData = CachePvp::PvP2vs2SeasonData;
  self->ShowPlayer(player);
}

// ---- the season

void PopupPVP2v2::OnCoopPvPTournamentInfo(const SCCoopPvPTournamentInfo& reply) {
  if (reply.status == SCMessage::SUCCESS) ShowSeason(reply);
}

void PopupPVP2v2::ShowSeason(const SCCoopPvPTournamentInfo& reply) {
  // A reply without a season leaves the panel as it was, with its countdown still running.
  if (!reply.info) return;
  const PvP2vs2TournamentInfo& season = *reply.info;
  // The comma puts both assignments under the one condition. A state other than START and END
  // keeps the former values, and the countdown below starts again from them.
  if (season.state == PvP2vs2TournamentInfo::START) isEnd = false, timeRemaining = season.endTimeRemain;
  if (season.state == PvP2vs2TournamentInfo::END) isEnd = true, timeRemaining = season.startTimeRemain;
  // Two countdowns would both write to lTime, and each would send a request when it ran out.
  countDown2Minutes.Stop();
  countDown2Minutes = Start(CountDown2Minutes());

  ShowTrack(season.rewards);
  // An empty name means that the season has no chest. The title is then cleared and the rewards
  // hidden, and no picture is looked up.
  const bool hasChest = !season.chestName.empty();
  lChest->SetText(hasChest ? CachePvp::MedalRank2v2Title(season.chestName) : "");
  sChest->SetEnabled(hasChest);
  rewards->SetActive(hasChest);
  if (hasChest) sChest->SetPicture(CachePvp::GetSpriteNameChest(season.chestName));
  // The two lists in the layout follow the order of this table and need at least three entries
  // each, since they are indexed without a check.
  const std::pair<int32_t, int32_t> contents[] = {{TormekMail::ITEM_GOLD, season.gold},
                                                  {TormekMail::ITEM_GEM, season.gem},
                                                  {TormekMail::ITEM_CARD_WING_GENERAL, season.wingGeneral}};
  for (size_t i = 0; i < std::size(contents); ++i) {
    listSpriteReward[i]->SetPicture(TormekMail::GetSpriteName(contents[i].first, 0));
    listLabelReward[i]->SetText(GameContext::FormatNumber(contents[i].second));
  }
}

// Takes the steps by value, so that sorting leaves the reply as it was. Chests without a step are
// hidden, and steps beyond the last chest aren't drawn. With steps at 50, 100 and 200 and a score
// of 100, the first two signs are fully drawn and the third is dim.
void PopupPVP2v2::ShowTrack(std::vector<PvP2vs2SeasonRewardData> steps) {
  constexpr float kDim = 0.35f;
  std::ranges::sort(steps, {}, &PvP2vs2SeasonRewardData::scoreReward);
  for (size_t i = 0; i < chests.size(); ++i) {
    chests[i]->SetActive(i < steps.size());
    if (i >= steps.size()) continue;
    auto sign = chests[i]->FindPart<UISprite>("sign");
    sign->SetPicture(CachePvp::GetSpriteNameChest(steps[i].name));
    sign->SetAlpha(CachePvp::PvP2vs2SeasonData.score >= steps[i].scoreReward ? 1 : kDim);
    chests[i]->FindPart<Label>("score")->SetText(GameContext::FormatNumber(steps[i].scoreReward));
  }
}

Routine PopupPVP2v2::CountDown2Minutes() {
  auto show = [this](Interval left) {
    lTime->SetText(Filled(isEnd ? ScriptLocalization::open_in() : ScriptLocalization::end_in(), "time",
                          "[be3439]" + ClockText(left) + "[-]"));
  };
  co_await CountDownFor(timeRemaining, show);
  show({});
  // Without this return, a reply with no time left would lead to a new request about every two
  // seconds, for as long as the server gave the same answer.
  if (timeRemaining <= 0) co_return;
  co_await RealSeconds(2);  // the server counts whole seconds, and may still be in the last one
  CSCoopPvPTournamentInfo{}.Send();
}

void PopupPVP2v2::OnCoopPvPSeasonRewardedInfo(const SCCoopPvPSeasonRewardedInfo& reply) {
  if (reply.status != SCMessage::SUCCESS) return;
  std::vector<ItemVolumeTormekMail> items;
  // Turned into mail items, the form in which the claim popup is given them. An empty list opens
  // the popup all the same.
  for (const PromotionItem& item : reply.items) items.push_back({item.itemIndex, item.volume});
  PopupManager::Instance()->ShowClaimPopup(items, EventName::POPUP_TOURNAMENT_2V2, false, true);
}

// ---- the ways on

void PopupPVP2v2::SetBettingAmount(int32_t amount) { VuroCacheGame::SetBettingAmountPvP2v2(amount); }

bool PopupPVP2v2::CanStake() { return Gates::CanPay(Purse::Gold, VuroCacheGame::GetBettingAmountPvP2v2()); }

void PopupPVP2v2::bStart() {
  SoundManager::PlayClickButton();
  // The connection is checked first, so that an offline player isn't offered more gold.
  if (!Gates::Online() || !CanStake()) return;
  Match::Await();
  TeamMatch::Search();
}

void PopupPVP2v2::bFindFriends() {
  SoundManager::PlayClickButton();
  if (!CanStake()) return;
  // Only a season known to be over refuses the invitation. If there is no cached reply, or it has
  // no info, the popup opens.
  const auto& season = CachePvp::coopPvPTournamentInfo;
  if (season && season->info && season->info->state == PvP2vs2TournamentInfo::END)
    return ShowRefusal(ScriptLocalization::msg_tourmanet_not_start_yet(), kShortToast);
  PopupManager::Instance()->ShowInviteFriends2v2Popup();
}

void PopupPVP2v2::ShowLeaderboard() {
  if (Gates::Online()) PopupManager::Instance()->ShowRanking(false, true);
}

void PopupPVP2v2::ShowLiveScore2v2() {
  CachePvp::LoadLiveScore = MatchKind::kPair;
  PopupManager::Instance()->ShowLiveScorePopup();
}

void PopupPVP2v2::bChest() { PopupManager::Instance()->ShowRankRewardPopup2v2(); }
void PopupPVP2v2::btnBack() { PopupManager::Instance()->HidePVP2V2Popup(); }
