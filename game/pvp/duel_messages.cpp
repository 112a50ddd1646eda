// The messages of matches that drive their screens, and what a level of a match tells the server.

#include <algorithm>

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/frame/mode_rules.h"
#include "game/frame/numbers.h"
#include "game/levels/level_news.h"
#include "game/net/connect_manager.h"
#include "game/net/event_name.h"
#include "game/net/login_messages.h"
#include "game/net/match_messages.h"
#include "game/net/pvp_util.h"
#include "game/player/match_craft.h"
#include "game/popups/ask.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/in_game_pvp.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/match_requests.h"
#include "game/pvp/popup_find_pvp.h"
#include "game/pvp/popup_main_pvp.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/results/level_flow.h"
#include "game/state/pvp_data_helper.h"

BIND_MESSAGE(SCFindOpponent)
BIND_MESSAGE(SCWaitForReady)
BIND_MESSAGE(SCStartGame)
BIND_MESSAGE(SCScore)
BIND_MESSAGE(SCPlayerDied)
BIND_MESSAGE(SCPlayerOut)
BIND_MESSAGE(SCPVPTimeRemaining)
BIND_MESSAGE(SCEndGame)
BIND_MESSAGE(SCRoomDestroy)

// ---- finding an opponent

void SendOwnRecord() { CSUpdatePlayer{.player = CachePvp::MyInfo(), .deviceId = CachePvp::deviceId()}.Send(); }

CSFindOpponent::CSFindOpponent(int32_t goldBet, int32_t spaceship, int32_t type)
    : goldBet(goldBet),
      spaceship(spaceship),
      waveCacheIndex(PvPDataHelper::GetMyWaveCacheIndex(type)),
      waveCacheData(PvPDataHelper::GetMyDataString(type)),
      type(type) {
  SendOwnRecord();
}

static std::shared_ptr<const Mp::Pvp::Player> OtherOf(const std::vector<Mp::Pvp::Player>& players) {
  auto other = std::ranges::find_if(players, [](const auto& player) { return player.code != CachePvp::Code(); });
  return other == players.end() ? nullptr : std::make_shared<const Mp::Pvp::Player>(*other);
}

void SCFindOpponent::OnData() {
  Log::Info("SCFindOpponent: " + std::to_string(status) + " " + message);
  if (status == SUCCESS) {
    CachePvp::eloWin = winEloPoint;
    CachePvp::eloDraw = drawEloPoint;
    CachePvp::eloLose = loseEloPoint;
    Match::Choose(type);
  }
  Ref<PvPUIManager> lobby = PvPUIManager::Instance();
  if (lobby && lobby->popupFindPvP->isActive()) {
    lobby->popupFindPvP->SCFindOpponentCallback(status, timeout, message);
  } else {
    if (std::shared_ptr<const Mp::Pvp::Player> other = OtherOf(players); other && status == SUCCESS)
      PopupManager::Instance()->cachedPlayer = other;
    if (lobby) lobby->popupMainPvP->SCFindOpponentCallback(status, timeout);
  }
  if (bet == 0) Match::Choose(CachePvp::typePVP, 0);
}

// ---- the room

// Brings the player to the search, wherever that is. The hub opens with it if the request stands; a home screen on the
// way there takes the request for its own.
static Routine GoToSearch(bool PopupManager::*request) {
  PopupManager& popups = *PopupManager::Instance();
  popups.*request = true;
  Ref<LoadingSceneManager> loading = LoadingSceneManager::Instance();
  if (loading && loading->loadingOpened) {
    co_await Until([] {
      Ref<LoadingSceneManager> next = LoadingSceneManager::Instance();
      return next && !next->loadingOpened;
    });
    co_await EndOfFrame();
    if (PvPUIManager::Instance() || InGamePvP::Instance()) co_return;
    popups.*request = true;
  }
  if (Ref<PvPUIManager> lobby = PvPUIManager::Instance())
    lobby->ShowSearch();
  else if (Ref<LoadingSceneManager> scene = LoadingSceneManager::Instance())
    scene->LoadSceneHomeUI("PVPMain");
}

bool PopupManager::CanGoToMatch() { return (IsMenuScene() || Scenes::ActiveName() == "PVPEndGame") && !Match::IsOn(); }

void PopupManager::GoToPVP() {
  Match::Await();
  KeepRunning(GoToSearch(&PopupManager::goToPVP));
}

void PopupManager::GoTo2v2() {
  Match::Await();
  Match::Choose(MatchKind::kPair);
  KeepRunning(GoToSearch(&PopupManager::goTo2v2));
}

void SCWaitForReady::OnData() {
  Log::Info("SCWaitForReady");
  const std::shared_ptr<const Mp::Pvp::Player> other = OtherOf(players);
  if (LevelFlow::IsFighting() || !Match::OpenDuel(roomId, other ? other->code : "")) return;
  CachePvp::PlayTime = playTime;
  PvPDataHelper::TakeAgreed(MatchKind::kDuel, waveCacheIndex, waveCacheData);
  if (other) {  // who may leave before the search opens
    CachePvp::Opponent = *other;
    PopupManager::Instance()->cachedPlayer = other;
  }
  if (Ref<PvPUIManager> lobby = PvPUIManager::Instance(); lobby && lobby->popupFindPvP->isActive())
    return lobby->popupFindPvP->StartLoadingGameScene(map, delayTime, players, roomId, CachePvp::typePVP);
  CachePvp::waitForReady = std::make_shared<const SCWaitForReady>(*this);
  PopupManager::Instance()->GoToPVP();
}

void SCRoomDestroy::OnData() {
  Log::Info("SCRoomDestroy");
  if (!Match::IsIn(roomId)) return;
  Ref<PvPUIManager> lobby = PvPUIManager::Instance();
  Ref<InGamePvP> match = InGamePvP::Instance();
  if (lobby) lobby->popupFindPvP->StopLoadingGameScene(roomId);
  if (match) match->DestroyRoom();
  if (!lobby && !match) CachePvp::isRoomDestroyed = true;
}

// The message names no room. It comes before the start of the match, too.
void SCPlayerOut::OnData() {
  Log::Info("SCPlayerOut: " + CachePvp::Code() + ", " + (player ? player->code : ""));
  const bool isOpponent = !player || (CachePvp::Opponent && player->code == CachePvp::Opponent->code);
  if (!Match::IsOn() || Match::IsPair() || !isOpponent ||
      (status != OUT_WAIT_FOR_READY_SUCCESS && status != OUT_START_SUCCESS))
    return;
  Ref<InGamePvP> match = InGamePvP::Instance();
  Ref<PopupFindPvP> search = PopupFindPvP::Instance();
  if (match)
    match->OpponentOut();
  else if (search && search->isActive())
    search->OpponentOut();
  else
    CachePvp::isRoomDestroyed = true;
}

// ---- the match

void SCStartGame::OnData() {
  Log::Info("SCStartGame");
  if (Match::IsPair() || !Match::IsIn(roomId) || !Match::Start()) return;
  CachePvp::PlayTime = playTime;
  CachePvp::RoomInfo = info;
  Messages::Send(EventName::PVP::StartGamePVP);
}

void SCScore::OnData() {
  Ref<InGamePvP> match = InGamePvP::Instance();
  std::optional<int32_t> lives = ParseNumber<int32_t>(datas);
  if (match && lives) match->ChangeOpponentScore(score, scoreBonus, *lives, code);
}

void SCPlayerDied::OnData() {
  Log::Info("SCPlayerDied");
  if (Ref<InGamePvP> match = InGamePvP::Instance()) match->PlayerDied(code);
}

void SCPVPTimeRemaining::OnData() {
  if (Ref<InGamePvP> match = InGamePvP::Instance()) match->SetTimeRemaining(amount);
}

void SCEndGame::OnData() {
  using Mp::Pvp::PlayerResult;
  if (Match::IsPair() || !Match::CanBeRuled(roomId)) return Log::Warning("there is no duel to rule on");
  for (const PlayerResult& each : infos)
    (each.code == CachePvp::Code() ? CachePvp::MyResult : CachePvp::OpponentResult) = each;
  const int32_t result = CachePvp::MyResult.value_or(PlayerResult()).result;
  Log::Info("SCEndGame: " + std::to_string(result));
  Match::Settle();
  Match::Choose(type);
  if (Ref<InGamePvP> match = InGamePvP::Instance()) {
    if (result == PlayerResult::LOSE) match->OnLose(0);
    if (result == PlayerResult::DRAWN) match->OnDrawn();
    if (result == PlayerResult::WIN) match->OnWin();
  } else if (Ref<PopupFindPvP> search = PopupFindPvP::Instance(); search && search->isActive()) {
    search->OnEndGame();
  }
}

// ---- what a level tells the server

// The player's record goes out with the next scene, since a level holds it back.
static bool sendsRecordLater = false;
STATICS(sendsRecordLater)

static void ReportMatches() {
  MatchCraft::OnReady.Add([] {
    if (ModeRules::Now().isPair) return;
    CSPlayerReady{}.Send();
    ConnectManager::RemoveListen();
  });
  LevelNews::OnLeftMatch.Add([] {
    if (!ModeRules::Now().isPair) CSPlayerOut{}.Send();
    sendsRecordLater = true;
  });
  Scenes::OnLoaded().Add([](const std::string&) {
    if (std::exchange(sendsRecordLater, false)) PvpUtil::SendUpdatePlayer("Back_PvP_Pause");
  });
}
AT_START(ReportMatches)
