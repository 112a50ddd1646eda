#pragma once
#include <optional>

#include "game/pvp/in_game_pvp.h"
#include "game/pvp/info_bar.h"

// The screen of a match between two players. It tells the server the player's score and lives, and shows what that
// relays of both.
class InGameDuel : public InGamePvP {
 public:
  void ChangeOpponentScore(int32_t score, int32_t scoreBonus, int32_t life, const std::string& code) override;
  void PlayerDied(const std::string& code) override;

  void OnCreated() override;
  void OnFirstFrame() override;

 protected:
  void OnMyLifeChange(int32_t life) override;
  void SendDeath() override;
  void SendOut() override;

 private:
  void OnMyScoreChange(int32_t score);
  int32_t ScoreBonus() const;
  void UpdateMyGameState();
  InGamePlayerInfoBar& BarOf(const std::string& code);

  int32_t score_ = 0;            // the player's own
  std::optional<int32_t> life_;  // missing until the ship has come
  Ref<InGamePlayerInfoBar> player, opponent;

  FIELDS_AND(InGamePvP, player, opponent)
};
