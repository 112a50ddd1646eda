#pragma once
#include "game/frame/singleton.h"
#include "game/pvp/info_bar.h"
#include "game/pvp/tug_bar.h"

// The screen of a match, above its level: both players, their scores, the clock. The server starts the match and rules
// on it; this screen tells it the player's score and lives, and shows what it relays of both.
class InGamePvP : public DruSingleton<InGamePvP> {
 public:
  // "end_game"
  void OnWin();
  void OnLose(int32_t idDisconnectFromServer);
  void OnDrawn();
  // "score", of either player
  void ChangeOpponentScore(int32_t score, int32_t scoreBonus, int32_t life, const std::string& code);
  void PlayerDied(const std::string& code);
  // The match ends in so many seconds.
  void SetTimeRemaining(int32_t time);
  // The opponent has left. Once the match has begun, the server rules instead.
  void OpponentOut();
  void DestroyRoom();

  void OnCreated() override;
  void OnFirstFrame() override;

 private:
  enum class Stage { Waiting, Playing, OutOfLives, Ended };
  struct Ending;

  void Enter(Stage stage);
  void OnStartGamePVP();
  void OnMyScoreChange(int32_t score);
  void OnMyLifeChange(int32_t life);
  void UpdateMyGameState();
  void OnDisconnectFromServer();
  void ShowLead();

  void End(const Ending& ending);
  Routine Leave(Ending ending);
  Routine CountDown2Minutes();
  void ShowTime();
  InGamePlayerInfoBar& BarOf(const std::string& code);

  Stage stage_ = Stage::Waiting;
  int32_t score_ = 0, life_ = 0;  // the player's own
  int32_t timeCount = 0;          // seconds left
  int64_t target = 0;             // the end, in seconds since 1970 on the device's clock
  int lead_ = 0;                  // 1 while the player leads, -1 while the opponent does
  Ref<SceneObject> lWaitReady, lWaitBattleEnd, lStart, lDefeat, lead;
  Ref<Label> time;
  Ref<InGamePlayerInfoBar> player, opponent;
  Ref<TugBar> healthbar;

  FIELDS(lWaitReady, lWaitBattleEnd, lStart, lDefeat, lead, time, player, opponent, healthbar)
};
