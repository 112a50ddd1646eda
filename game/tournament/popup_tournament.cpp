#include "game/tournament/popup_tournament.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "engine/object/template.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/select_device_handler.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/report_messages.h"
#include "game/net/tournament_messages.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/state/cache_pvp.h"
#include "game/state/hangar_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupTournament)
COMPONENT(ItemGloryPoint)

namespace {

std::string RedClock(Interval left) { return "[be3439]" + ClockText(left) + "[-]"; }

}  // namespace

// ---- a step

void ItemGloryPoint::SetData(const MegaTournamentReward& step) {
  const bool isReached = Tournament::Info() && Tournament::Info()->win >= step.win;
  line->SetPicture(isReached ? "Glory_slide_filled" : "tournament_count_BG");
  point->SetPicture(isReached ? "Winstreak_point_on" : "Winstreak_point_o");
  lWin->SetText(std::to_string(step.win));
  item_top->Show(TrackReward::Of(step, true), false);
  item_bottom->Show(TrackReward::Of(step, false), false);
}

// ---- opening

void PopupTournament::OnEnabled() {
  namespace Bus = EventName::Tournament;
  Messages::Listen(Bus::MegaTournamentInfo, WhileEnabled(this), &PopupTournament::OnMegaTournamentInfo);
  Messages::Listen(Bus::MegaTournamentClaim, WhileEnabled(this), &PopupTournament::RefreshInfo);
  Messages::Listen(Bus::MegaTournamentUnlockBonus, WhileEnabled(this), &PopupTournament::RefreshInfo);
  Messages::Listen(Bus::RefreshSelected, WhileEnabled(this), &PopupTournament::OnRefreshSelected);
  lTime->SetText("");
  gainTicket->SetActive(false);
  placesTrack_ = true;
  RefreshSelected();
  RefreshInfo();
  Start(Load());
  ExtensionMethods::Delay(*this, 0.1f,
                          [] { CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_PVP_TOURNAMENT_MAIN}.Send(); });
}

Routine PopupTournament::Load() {
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    auto reply = co_await Ask<SCMegaTournamentInfo>(CSMegaTournamentInfo{});
    if (reply) Refused(*reply);
  }
}

// ---- the player's state

void PopupTournament::OnMegaTournamentInfo(const SCMegaTournamentInfo& reply) {
  if (reply.status != reply.SUCCESS || !reply.info) return;
  ticket_ = reply.info->ticket;
  lStart->SetText(Texts::UpperCase(ScriptLocalization::start()) + " x" + std::to_string(*ticket_));
  for (RoutineHandle* running : {&countDown_, &countDownTicket_}) running->Stop();
  countDown_ = Start(CountDown2Minutes());
  gainTicket->SetActive(reply.info->refillRemain != 0);
  if (reply.info->refillRemain > 0) countDownTicket_ = Start(CountDownGainTicket());
  RefreshInfo();
}

// To the start, or to the end of a tournament that runs.
Routine PopupTournament::CountDown2Minutes() {
  const MegaTournamentInfo& info = *Tournament::Info();
  const bool isClosed = info.startTimeRemain != 0;
  auto show = [this, text = isClosed ? ScriptLocalization::open_in() : ScriptLocalization::end_in()](Interval left) {
    lTime->SetText(Filled(text, "time", RedClock(left)));
  };
  return CountDownToNews(isClosed ? info.startTimeRemain : info.endTimeRemain, show);
}

Routine PopupTournament::CountDownGainTicket() {
  return CountDownToNews(Tournament::Info()->refillRemain,
                         [this](Interval left) { lGainTicket->SetText(RedClock(left)); });
}

Routine PopupTournament::CountDownToNews(int64_t seconds, std::function<void(Interval left)> show) {
  co_await CountDownFor(seconds, show);
  show({});
  if (seconds <= 0) co_return;  // the server knows of nothing that follows
  co_await RealSeconds(2);      // its clock may be behind
  CSMegaTournamentInfo{}.Send();
}

void PopupTournament::RefreshInfo() {
  losses->Show();
  ShowTotalBonus();
  if (Tournament::Info()) ShowTrack();
}

// How many rewards of the bonus line wait for the player to unlock it.
void PopupTournament::ShowTotalBonus() {
  const MegaTournamentInfo* info = Tournament::Info();
  const auto waiting = !info || info->unlocked
                           ? 0
                           : std::ranges::count_if(info->rewards, [](const auto& step) { return bool(step.bonus); });
  totalBonus->SetActive(waiting > 0);
  lTotalBonus->SetText(std::to_string(waiting));
}

void PopupTournament::ShowTrack() {
  constexpr float kStep = 115;
  const std::vector<MegaTournamentReward>& all = Tournament::Track();
  Ref<SceneObject> next;  // the first step that holds something for the player, or else the next one to reach
  while (steps->childCount() < int(all.size())) Instantiate("tournament/step", steps);
  for (int i = 0; i < steps->childCount(); ++i) {
    Ref<SceneObject> step = steps->child(i);
    step->SetActive(i < int(all.size()));
    if (!step->active()) continue;
    step->SetLocalPosition({kStep * float(i), 0});
    step->Get<ItemGloryPoint>()->SetData(all[size_t(i)]);
    const auto reward = TrackReward::Of(all[size_t(i)], false);
    if (!next && reward && reward->state() != TrackReward::State::Claimed) next = step;
  }
  if (next && std::exchange(placesTrack_, false)) track->CenterOn(next);
}

// ---- the loadout

void PopupTournament::Slot::Show(CraftEntry craft, const std::string& picture) {
  icon->SetPicture(picture);
  words->SetText(craft.Exists() ? craft.Name() : ScriptLocalization::select());
  words->SetColour(Colour::Hex(craft.Exists() ? 0xf2f7ff : 0xffdd66));
  empty->SetActive(!craft.Exists());
}

void PopupTournament::RefreshSelected() {
  using Pictures = SelectDeviceHandler;
  gNotify->SetActive(CachePvp::NotifyTournament() == 0);
  const CraftEntry ship = TournamentPlace::kShip.craft();
  craftView->Show(ship, Rank::SSS);
  lShip->SetText(ship.Name());
  auto showWingman = [](Slot& slot, CraftEntry craft) {
    slot.Show(craft, craft.Exists() ? HangarValue::WingmanIconWithBorderSpriteName(WingmanTypeEnum(craft.type()))
                                    : Pictures::SPRITE_WINGMAN_NOT_CHOSEN);
  };
  showWingman(leftWingman, TournamentPlace::kLeftWingman.craft());
  showWingman(rightWingman, TournamentPlace::kRightWingman.craft());
  const CraftEntry wings = TournamentPlace::kWing.craft();
  wing.Show(wings, wings.Exists() ? Pictures::SPRITE_WING_CHOOSEN_BG : Pictures::SPRITE_WING_NOT_CHOSEN);
  wingAnimations->object().SetActive(wings.Exists());
  if (wings.Exists()) wingAnimations->PlayAnimations(wings.type(), int(Rank::SSS));
}

void PopupTournament::OnRefreshSelected() {
  CachePvp::NotifyTournament(1);
  RefreshSelected();
}

void PopupTournament::bSelectAircraft() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowSelectAircraftPopup();
}
void PopupTournament::bSelectLeftWingman() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowSelectWingmanPopup(false);
}
void PopupTournament::bSelectRightWingman() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowSelectWingmanPopup(true);
}
void PopupTournament::bSelectWing() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowSelectWingPopup();
}

// ---- the other ways on

void PopupTournament::bStart() {
  SoundManager::PlayClickButton();
  PopupManager& popups = *PopupManager::Instance();
  if (!Tournament::Info() || Tournament::Info()->startTimeRemain >= 1)
    return ShowRefusal(ScriptLocalization::msg_tourmanet_not_start_yet());
  if (ticket_ == 0) return popups.ShowBuyTicketPopup();
  Match::Choose(MatchKind::kTournament, 0);
  popups.goToTournament = true;
  LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
}

void PopupTournament::bShowFreePopup() {
  SoundManager::PlayClickButton();
  if (Gates::Online()) PopupManager::Instance()->ShowBonusRewardPopup(0);
}
void PopupTournament::bShowBonusPopup() {
  SoundManager::PlayClickButton();
  if (Gates::Online()) PopupManager::Instance()->ShowBonusRewardPopup(1);
}

void PopupTournament::ShowLeaderboardTournament() {
  SoundManager::PlayClickButton();
  if (Gates::Online() && Gates::Version(&SCVersionConfig::canRank)) PopupManager::Instance()->ShowRanking(true);
}

void PopupTournament::ShowLiveScoreTournament() {
  SoundManager::PlayClickButton();
  CachePvp::LoadLiveScore = MatchKind::kTournament;
  PopupManager::Instance()->ShowLiveScorePopup();
}

void PopupTournament::btnBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideTournamentPopup();
}
