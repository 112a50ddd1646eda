#pragma once
#include <array>

#include "game/pvp/in_game_pvp.h"
#include "game/pvp/info_bar.h"

struct CoopPvPRoomData;
struct SCCoopPvPPlayerDied;
struct SCCoopPvPPlayerOut;

// The screen of a match of two against two: the own team on the left, in blue. The scores, lives and skills come as
// datagrams, and the server's messages about the room start and end the match.
class InGame2v2 : public InGamePvP {
 public:
  void OnCreated() override;
  void OnFirstFrame() override;

 protected:
  void OnStarted() override;
  void OnMyLifeChange(int32_t life) override;
  void SendDeath() override;
  void SendOut() override;

 private:
  void OnCoopRoomInfo(const CoopPvPRoomData& room);
  void OnSCCoopPvPDied(const SCCoopPvPPlayerDied& message);
  void OnSCCoopPvPOut(const SCCoopPvPPlayerOut& message);
  void PlayerDie(int32_t playerCode, int32_t currentHP);
  void UpdateScore(int32_t scoreTeam1, int32_t scoreTeam2);

  // The player's place in `players`, or beyond its end.
  static size_t PlaceOf(const std::string& code);
  // The craft of the player or of the teammate leaves the screen.
  void HideShip(size_t place);

  std::vector<Ref<InGamePlayerInfoBar>> players;  // the player, the teammate, the opponents
  std::vector<Ref<Label>> listScore;              // of the own team and the other one
  std::array<int32_t, 4> listLifeValue{3, 3, 3, 3};

  FIELDS_AND(InGamePvP, players, listScore)
};
