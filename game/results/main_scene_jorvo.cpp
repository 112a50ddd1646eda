#include "game/results/main_scene_jorvo.h"

#include <map>

#include "engine/object/messages.h"
#include "game/frame/extension_methods.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/popups/ask.h"
#include "game/popups/toast.h"
#include "game/results/level_flow.h"
#include "game/state/cache_pvp.h"

COMPONENT(MainSceneJorvo)

using enum GameContext::ModeGamePlay;

// Waits in real time, because the pause popup may be open.
static Routine LeaveAfterToast(const char* scene) {
  co_await RealSeconds(1);
  LevelFlow::Instance()->LoadNewSceneFromMain(scene);
}

void MainSceneJorvo::OnEnabled() {
  Messages::Listen(EventName::ClanWar::ClanWarTakeDamage, WhileEnabled(this), &MainSceneJorvo::OnTakeDamage);
  Messages::Listen(EventName::ChangeProperties::DisconnectFromServer, WhileEnabled(this),
                   &MainSceneJorvo::OnDisconnect);
}

void MainSceneJorvo::OnTakeDamage(const SCClanWarTakeDamage& answer) {
  if (GameContext::modeGamePlay != ClanWarBoss) return;  // a late answer to a fight that the player has left
  using Answer = SCClanWarTakeDamage;
  using Text = ScriptLocalization;
  static const std::map<int32_t, std::string (*)()> refusals{
      {Answer::ERROR_CLAN_NOT_JOINED, Text::msg_error_clan_not_joined},
      {Answer::WEEK_NOT_GOING_ON, Text::msg_error_week_not_going_on},
      {Answer::PHASE_END, Text::msg_error_phase_end},
      {Answer::ERROR_MEMBER_NOT_JOINED, Text::msg_error_member_not_joined},
      {Answer::ERROR_MEMBER_LEAVE_OR_KICK_BY_MASTER, Text::msg_error_member_leave_or_kick},
      {Answer::BOSS_DIED, Text::msg_error_boss_died},
      {Answer::ERROR_SEASON_NOT_GOING_ON, Text::msg_error_season_not_going},
  };
  MainScene& level = *MainScene::Instance();
  if (answer.status == Answer::SUCCESS && answer.damageRemain <= 0) level.Win();
  // Shots still hit the boss after the one that beat it.
  if (level.outcome() != GameStateType::Playing) return;
  if (auto refusal = refusals.find(answer.status); refusal != refusals.end()) {
    ShowRefusal(refusal->second(), kShortToast);
    LevelManagerCore::Instance()->OnGameStateChange(GameStateType::StopFromServer);
  } else if (answer.status == Answer::TIMEOUT && level.Stop(GameStateType::StopFromServer)) {
    ExtensionMethods::Delay(*this, 1, [] { LevelFlow::Instance()->LeaveClanWar(); });
  }
}

// The line may have broken while the scene was loading. For a boss it doesn't help that it is back by now: the server
// has ended that fight. A level that began without it would end when it comes back.
void MainSceneJorvo::OnFirstFrame() {
  const auto& fight = CachePvp::clanWarStartKillBoss;
  const bool isLost = GameContext::modeGamePlay == ClanWarBoss ? fight && !IsSameLogin(fight->login)
                                                               : CachePvp::clanwarInfo && !CachePvp::isConnectServer;
  if (isLost) OnDisconnect();
}

void MainSceneJorvo::OnDisconnect() {
  auto mode = GameContext::modeGamePlay;
  if (mode != ClanWarBoss && mode != ClanWarCollection) return;
  if (!MainScene::Instance()->Stop(GameStateType::StopFromServer)) return;
  ShowRefusal(ScriptLocalization::notifi_pvp_disconnect_server(), kShortToast);
  CachePvp::winCollection = 0;
  Start(LeaveAfterToast(mode == ClanWarBoss ? "ClanWarEndGame" : "Home"));
}
