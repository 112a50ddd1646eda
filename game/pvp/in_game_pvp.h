#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"
#include "game/pvp/tug_bar.h"

// The screen of a match, above its level: the clock, who leads, how the match starts and ends. The server starts it and
// rules on it. What the players see of each other differs with the kind of match: InGameDuel, InGame2v2.
class InGamePvP : public DruSingleton<InGamePvP> {
 public:
  // The server's ruling.
  void OnWin();
  void OnLose(int32_t idDisconnectFromServer);
  void OnDrawn();
  // What the server relays of a player in a duel or the tournament.
  virtual void ChangeOpponentScore(int32_t score, int32_t scoreBonus, int32_t life, const std::string& code) {}
  virtual void PlayerDied(const std::string& code) {}
  // The match ends in so many seconds.
  void SetTimeRemaining(int32_t time);
  // The opponent has left. Once the match has begun, the server rules instead.
  void OpponentOut();
  void DestroyRoom();

  void OnCreated() override;
  void OnFirstFrame() override;

 protected:
  enum class Stage { Waiting, Playing, OutOfLives, Ended };

  virtual void OnMyLifeChange(int32_t life);
  // These tell the server that the last life is gone, and that the player leaves.
  virtual void SendDeath() = 0;
  virtual void SendOut() = 0;
  void ShowScores(int64_t ours, int64_t theirs);

  Stage stage() const { return stage_; }

 private:
  struct Ending;

  void Enter(Stage stage);
  // Starts the waves and the clock.
  void StartPlaying();
  void OnDisconnectFromServer();
  void End(const Ending& ending);
  Routine Leave(Ending ending);
  Routine GiveUpWaiting();
  Routine CountDown2Minutes();
  void ShowTime();

  Stage stage_ = Stage::Waiting;
  int32_t timeCount = 0;  // seconds left
  int64_t target = 0;     // the end, in seconds since 1970 (UTC) on the device's clock
  int lead_ = 0;          // 1 while the player leads, -1 while the opponent does
  Ref<SceneObject> lWaitReady, lWaitBattleEnd, lStart, lDefeat, lead;
  Ref<Label> time;
  Ref<TugBar> healthbar;

  FIELDS(lWaitReady, lWaitBattleEnd, lStart, lDefeat, lead, time, healthbar)
};
