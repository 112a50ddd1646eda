#include "game/home/popup_extra.h"

#include <algorithm>
#include <cstdio>

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/home/home_scene_jorvo.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/client_config.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/net/match_messages.h"
#include "game/net/report_messages.h"
#include "game/net/tournament_messages.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/level_gate.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/state/cache_game.h"
#include "game/state/event_dates.h"

COMPONENT(PopupExtra)

namespace {

constexpr float kFirstCardY = -300, kCardDistance = 250;

// "05:30", hours and minutes, up to one day; "2 days" beyond.
std::string RemainingText(int64_t seconds) {
  constexpr int64_t kDay = 86400;
  if (int64_t days = seconds / kDay; seconds > kDay)
    return std::to_string(days) + ' ' + (days == 1 ? ScriptLocalization::day() : ScriptLocalization::days());
  char text[32];
  std::snprintf(text, sizeof text, "%02d:%02d", int(seconds / 3600), int(seconds % 3600 / 60));
  return text;
}

std::string OpenOrEnd(bool runs, int64_t untilStart, int64_t untilEnd) {
  return Filled(runs ? ScriptLocalization::end_in() : ScriptLocalization::open_in(), "time",
                RemainingText(std::max<int64_t>(runs ? untilEnd : untilStart, 0)));
}

}  // namespace

void PopupExtra::OnEnabled() {
  ShowRecords();
  waitFromServer = false;
  Messages::Listen(EventName::PopupExtra::GoToPVP, WhileEnabled(this), &PopupExtra::OnGoToPVP);
  Messages::Listen(EventName::PopupExtra::DisablePopupExtra, WhileEnabled(this), [this] { waitFromServer = false; });
  Messages::Listen(EventName::Tournament::MegaTournament, WhileEnabled(this), &PopupExtra::OnMegaTournament);
  // The tournament's popup, which opens above this one, buys tickets and claims rewards.
  Messages::Listen(EventName::Tournament::MegaTournamentInfo, WhileEnabled(this), [] { CSMegaTournament{}.Send(); });
  Messages::Listen(EventName::Tournament::MegaTournamentClaim, WhileEnabled(this), [] { CSMegaTournament{}.Send(); });
  Messages::Listen(EventName::PVP::CoopPvPTournamentInfo, WhileEnabled(this), &PopupExtra::OnCoopPvPTournamentInfo);
  for (const Ref<Label>& line : {lEndIn, lStartX4, lClaimedInReward, lEndIn2VS2}) line->SetText("");
  CSExpendsion{}.Send();
  Start(GetTournamentInfo());
  btnEvent->SetActive(true);
  RefreshPositionMenu();
  Start(CountDownEvent());
}

void PopupExtra::ShowRecords() {
  using Texts = ScriptLocalization;
  std::string wave = std::to_string(CacheGame::GetMaxWavesEndlessReached());
  lHighestWave->SetText(Filled(Texts::highest_wave(), "wave_number", wave));
  lWinrate->SetText(Filled(Texts::win_rate(), "percent_number", CachePvp::GetWinrateText()));
  lRank->SetText(Texts::rank() + ": " + std::to_string(CachePvp::Ranking()));
  Ref<HomeSceneJorVO> home = HomeSceneJorVO::Instance();
  buttonWarningButtonPVP->SetActive(home && home->HasSessionReward());
  Messages::Listen(EventName::PVP::SessionRewardedInfo, WhileEnabled(this),
                   [this] { buttonWarningButtonPVP->SetActive(true); });
}

// ---- the tournaments

Routine PopupExtra::GetTournamentInfo() {
  for (;; co_await NextLogin()) {
    CSMegaTournament{}.Send();
    CSCoopPvPTournamentInfo{}.Send();
  }
}

void PopupExtra::OnMegaTournament(const SCMegaTournament& reply) {
  if (reply.status != SCMessage::SUCCESS || !reply.tournament) return;
  const EventInfo& info = *reply.tournament;
  const bool isComplete = info.countRewarded == info.totalReward;
  isMegaTournamentStart = info.startTimeRemain == 0;
  lEndIn->SetText(OpenOrEnd(isMegaTournamentStart, info.startTimeRemain, info.endTimeRemain));
  lStartX4->SetText(isMegaTournamentStart && !isComplete
                        ? Texts::UpperCase(ScriptLocalization::start()) + " x" + std::to_string(info.ticket)
                        : "");
  std::string claimed = std::to_string(info.countRewarded) + "/" + std::to_string(info.totalReward);
  lClaimedInReward->SetText(!isMegaTournamentStart ? ""
                            : isComplete           ? ScriptLocalization::complete()
                                                   : ScriptLocalization::claimed_reward() + " " + claimed);
}

void PopupExtra::OnCoopPvPTournamentInfo(const SCCoopPvPTournamentInfo& reply) {
  if (reply.status != SCMessage::SUCCESS || !reply.info) return;
  is2vs2TournamentStart = reply.info->state == PvP2vs2TournamentInfo::START;
  lEndIn2VS2->SetText(OpenOrEnd(is2vs2TournamentStart, reply.info->startTimeRemain, reply.info->endTimeRemain));
  RefreshPositionMenu();
}

// The first card stays, then come running tournaments, then the rest. A hidden card leaves no gap.
void PopupExtra::RefreshPositionMenu() {
  std::vector<SceneObject*> cards = scrollView->object().child(0)->children();
  std::erase_if(cards, [](const SceneObject* card) { return !card->active(); });
  auto runs = [this](const SceneObject* card) {
    return (card->name() == "B_Tournament" && isMegaTournamentStart) ||
           (card->name() == "B_2vs2" && is2vs2TournamentStart);
  };
  if (!cards.empty()) std::stable_partition(cards.begin() + 1, cards.end(), runs);
  float y = kFirstCardY;
  for (SceneObject* card : cards) card->SetLocalPosition({0, std::exchange(y, y - kCardDistance)});
  scrollView->ResetPosition();
}

// ---- the buttons

Routine PopupExtra::CountDownEvent() {
  auto showing = [this](std::string text) {
    return [this, text](Interval left) {
      lEventCountdown->SetText(Filled(text, "time", "[FFFF00FF]" + DaysClockText(left) + "[-]"));
    };
  };
  if (!EventDates::IsOver()) {
    co_await CountDown(EventDates::Start(), showing(ScriptLocalization::open_in()));
    co_await CountDown(EventDates::Finish(), showing(ScriptLocalization::end_in()));
  }
  btnEvent->SetActive(false);
  RefreshPositionMenu();
}

void PopupExtra::OnClickBtnEvent() {
  SoundManager::PlayClickButton();
  if (!Gates::Online()) return;
  if (!EventDates::HasStarted()) return ShowRefusal(ScriptLocalization::msg_not_started_yet());
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  PopupManagerPelar::Instance()->ShowEventPopup();
}

void PopupExtra::OnClickBtnEndless() {
  SoundManager::PlayClickButton();
  if (!LevelGate{GameContext::LEVEL_UNLOCK_ENDLESS_MODE, 1.38f}.Admits()) return;
  GameContext::modeGamePlay = GameContext::ModeGamePlay::EndLess;
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  object().SetActive(false);
  PopupManagerPelar::Instance()->ShowSelectLevelPopup();
}

void PopupExtra::OnClickBtnPvP() {
  constexpr int32_t kLeastGold = 100;
  if (!Gates::Network() || !Gates::NormalLevel(CachePvp::RequireLevelPlayPvp())) return;
  if (!Gates::Version(&SCVersionConfig::canPVP)) return;
  if (!Gates::Gold(kLeastGold, ScriptLocalization::notifi_pvp_more_gold())) return;
  if (CachePvp::CanPlayPvp() != 1)
    return PopupManager::Instance()->ShowToast(ScriptLocalization::notifi_pvp_coming_soon());
  if (!Gates::Online()) return;
  if (canGoToPVP) {
    if (Gates::Named("pvp")) LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
  } else if (!waitFromServer) {
    Start(AskForPvP());
  }
}

// A success goes on by itself.
Routine PopupExtra::AskForPvP() {
  waitFromServer = true;
  co_await Ask<SCCanPlayPVP>(CSCanPlayPVP{});
  waitFromServer = false;
}

void PopupExtra::OnGoToPVP() {
  if (!waitFromServer) return;
  canGoToPVP = true;
  if (Gates::Named("pvp")) LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
}

void PopupExtra::OnClickBtnTournament() {
  if (!Gates::Network() || !Gates::Online()) return;
  if (Gates::Version(&SCVersionConfig::canTournament) && Gates::Named("tournament"))
    PopupManager::Instance()->ShowTournamentPopup();
}

// The day is that of the server's last word on the tournament. Before that nobody is banned.
bool PopupExtra::IsBanned() {
  if (!CachePvp::coopPvPTournamentInfo) return false;
  std::string today = DateTime::From1970(CachePvp::coopPvPTournamentInfo->timeServer).Text("dd-MM-yyyy");
  if (today != CachePvp::dateTimeStartCountDown()) {
    CachePvp::dateTimeStartCountDown(today);
    CachePvp::numberCantConnect(0);
  }
  if (CachePvp::numberCantConnect() <= CachePvp::sCClientConfig().countCanQuit) return false;
  ShowRefusal(ScriptLocalization::msg_ban_for_1_day());
  return true;
}

void PopupExtra::OnClickBtn2VS2() {
  if (!Gates::Network() || IsBanned() || !Gates::Online() || !Gates::NormalLevel(CachePvp::RequireLevelPlay2v2()))
    return;
  if (Gates::Version(&SCVersionConfig::canPVP2v2) && Gates::Named("2vs2")) PopupManager::Instance()->ShowPVP2V2Popup();
}

void PopupExtra::OnClickBtnCoOp() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
  if (Ref<CoOpModeManager> matches = CoOpModeManager::Instance()) matches->coopPopupObj->SetActive(true);
}

void PopupExtra::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideExtraPopup();
}
