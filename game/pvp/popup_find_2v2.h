#pragma once
#include "game/pvp/team_card.h"

struct CoopPvPRoomData;

// The search of two against two, in "PVPMain". It shows who has come into the room, and when that is full, all four
// players, and loads the level.
class PopupFind2v2 : public Behaviour {
 public:
  void OnClickBtnBack();

  void OnEnabled() override;

 private:
  void OnRoom(const CoopPvPRoomData& room);
  void ShowFound(size_t players);
  void LoadScene2v2();
  Routine CountUp();
  // Gives up whatever has been started, and goes home.
  void Leave(const std::string& toast = "");

  std::vector<Ref<TeamCard>> players;  // the player, the teammate, the opponents
  Ref<SceneObject> versus, btnBack;
  Ref<Label> lConnectStatus, lConnectSeconds;

  FIELDS(players, versus, btnBack, lConnectStatus, lConnectSeconds)
  OPERATIONS(OnClickBtnBack)
};
