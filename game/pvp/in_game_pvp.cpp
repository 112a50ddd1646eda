#include "game/pvp/in_game_pvp.h"

#include <algorithm>
#include <cmath>

#include "engine/device/log.h"
#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "engine/time/calendar.h"
#include "engine/time/tween.h"
#include "game/frame/countdown.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"
#include "game/levels/level_news.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/match_messages.h"
#include "game/net/net_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/match_craft.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/match_search.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

using Mp::Pvp::PlayerResult;

// How a match ends for this player: what the screen says, and how long it stays.
struct InGamePvP::Ending {
  const char* toast = nullptr;  // a term
  float seconds = 0;
  bool inGameTime = false;
  bool hasResult = false;  // the result follows; else the scene from which the players came
  int32_t result = PlayerResult::DRAWN;
};

namespace {

constexpr float kMessage = 1.5f;  // seconds for which a word stays on the screen

// Not in local time, which jumps when summer time begins or ends.
int64_t NowInSeconds() { return Calendar::Utc().Since1970() / 1000; }

}  // namespace

// ---- before the start

void InGamePvP::OnCreated() {
  Singleton::OnCreated();
  Enter(Stage::Waiting);
  PanelUITop::Instance()->onLifeChange.Add(this, &InGamePvP::OnMyLifeChange);
  Messages::Listen(EventName::ChangeProperties::DisconnectFromServer, this, &InGamePvP::OnDisconnectFromServer);
  for (auto start : {EventName::PVP::StartGamePVP, EventName::PVP::StartGamePVP2v2})
    Messages::Listen(start, this, &InGamePvP::StartPlaying);
  // The server may not have waited for this device. Then the level was still loading when this was sent.
  MatchCraft::OnReady.Add(this, [] {
    if (Match::HasBegun())
      Messages::Send(Match::IsPair() ? EventName::PVP::StartGamePVP2v2 : EventName::PVP::StartGamePVP);
  });
  LevelNews::OnLeftMatch.Add(this, [this] {
    Match::Forfeit();
    Enter(Stage::Ended);
    StopRoutines();
  });
}

void InGamePvP::OnFirstFrame() {
  timeCount = CachePvp::PlayTime;
  time->SetText(MinutesText(timeCount));
  if (!Match::IsOn()) return;  // the scene was opened by itself
  if (std::exchange(CachePvp::isRoomDestroyed, false)) return DestroyRoom();
  if (!NetManager::IsOnline()) return OnDisconnectFromServer();
  Start(GiveUpWaiting());
}

// Also the opponent's game may wait in vain, so the server is told.
Routine InGamePvP::GiveUpWaiting() {
  co_await RealSeconds(kLongestWaitForMatch);
  if (stage_ != Stage::Waiting) co_return;
  SendOut();
  OpponentOut();
}

void InGamePvP::Enter(Stage stage) {
  stage_ = stage;
  lWaitReady->SetActive(stage == Stage::Waiting);
  lWaitBattleEnd->SetActive(stage == Stage::OutOfLives);
}

void InGamePvP::StartPlaying() {
  if (stage_ != Stage::Waiting) return;
  Log::Info("OnStartGamePVP");
  Enter(Stage::Playing);
  lStart->SetActive(true);
  ExtensionMethods::Delay(*this, kMessage, [this] { lStart->SetActive(false); });
  LevelManagerCore& level = *LevelManagerCore::Instance();
  level.NextWave();
  level.NextWaveTime();  // a level has waves of one kind or the other
  Start(CountDown2Minutes());
}

// ---- lives and scores

void InGamePvP::OnMyLifeChange(int32_t life) {
  if (life > 0 || stage_ != Stage::Playing) return;
  Enter(Stage::OutOfLives);
  SendDeath();
}

// A change of the lead is heard, and seen in a flash along the bars.
void InGamePvP::ShowScores(int64_t ours, int64_t theirs) {
  healthbar->Show(ours, theirs);
  const int now = (ours > theirs) - (ours < theirs);
  if (now == 0 || now == lead_) return;
  const bool isFirst = std::exchange(lead_, now) == 0;
  if (isFirst) return;
  auto light = lead->Get<UISprite>();
  light->SetColour(now > 0 ? Colour::Hex(0x3fe8ff) : Colour::Hex(0xff2f7d));
  FadeTo(light, 0, 0.9f).RealTime().OwnedBy(this);
  SoundManager::PlayEffect(now > 0 ? "high_score" : "foe_alarm");
}

// ---- the clock

Routine InGamePvP::CountDown2Minutes() {
  timeCount = CachePvp::PlayTime;
  for (target = NowInSeconds() + timeCount; timeCount >= 0; timeCount = int32_t(target - NowInSeconds())) {
    ShowTime();
    co_await RealSeconds(1);
  }
  constexpr double kLateRuling = 5;
  co_await RealSeconds(kLateRuling);
  End({});
}

void InGamePvP::ShowTime() {
  constexpr int32_t kLast = 10;
  const bool isLast = timeCount <= kLast;
  time->SetText(MinutesText(timeCount));
  time->SetColour(isLast ? Colour{1, 0, 0, 1} : Colour());
  time->object().SetLocalScale(1);
  if (!isLast) return;
  SoundManager::SoundWheelTick();
  ScaleTo(&time->object(), 1.12f, 0.9f).Ease(Ease::OutElastic).RealTime().OwnedBy(this);
}

void InGamePvP::SetTimeRemaining(int32_t seconds) { target = NowInSeconds() + seconds; }

// ---- the end

void InGamePvP::OnWin() { End({.seconds = 3, .hasResult = true, .result = PlayerResult::WIN}); }
void InGamePvP::OnDrawn() { End({.hasResult = true}); }

void InGamePvP::OnLose(int32_t idDisconnectFromServer) {
  if (idDisconnectFromServer == 0) return End({.seconds = 1.5f, .hasResult = true, .result = PlayerResult::LOSE});
  End({.toast = ScriptTerms::notifi_pvp_disconnect_server, .seconds = 1.5f});
}

void InGamePvP::OpponentOut() {
  if (stage_ == Stage::Waiting) End({.toast = ScriptTerms::opponent_disconnect, .seconds = 0.3f, .inGameTime = true});
}

void InGamePvP::DestroyRoom() { End({.toast = ScriptTerms::notifi_pvp_room_destroyed, .seconds = 0.3f}); }

void InGamePvP::OnDisconnectFromServer() {
  if (stage_ == Stage::Ended) return;
  if (timeCount > 0) Match::Forfeit();  // else the ruling may come with the next connection
  CachePvp::MyResult = PlayerResult{.state = PlayerResult::OUT,
                                    .exp = CachePvp::Exp(),
                                    .result = PlayerResult::LOSE,
                                    .goldBet = VuroCacheGame::GetBettingAmountPvP()};
  OnLose(1);
}

void InGamePvP::End(const Ending& ending) {
  if (stage_ == Stage::Ended) return;
  // A late start must not take the stake, and a match without a ruling must not keep the player from the next one.
  stage_ == Stage::Waiting ? Match::Forfeit() : Match::StopWaitingForRuling();
  Enter(Stage::Ended);
  StopRoutines();
  if (auto level = LevelManagerCore::Instance()) level->object().SetActive(false);
  Start(Leave(ending));
}

Routine InGamePvP::Leave(Ending ending) {
  if (ending.toast) PopupManager::Instance()->ShowToastAcrossScenes(Texts::Get(ending.toast));
  if (ending.result == PlayerResult::WIN) {
    EffectList::Show(&EffectList::fxVictory, kMessage);
    SoundManager::PlayGameWinText();
  } else if (ending.result == PlayerResult::LOSE) {
    lDefeat->SetActive(true);
    SoundManager::SoundGameLose();
  }
  if (ending.inGameTime)
    co_await Seconds(ending.seconds);
  else if (ending.seconds > 0)
    co_await RealSeconds(ending.seconds);
  Scenes::Load(ending.hasResult ? "PVPEndGame" : MatchKind::Now().lobby);
}
