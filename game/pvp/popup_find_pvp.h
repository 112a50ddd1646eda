#pragma once
#include "game/frame/singleton.h"
#include "game/pvp/match_card.h"

// The search for an opponent, in "PVPMain". When the server has found one and opened a room, it shows both players and
// loads the level.
class PopupFindPvP : public DruSingleton<PopupFindPvP> {
 public:
  void SCFindOpponentCallback(int32_t findState, int32_t timeout, const std::string& message);
  // The room is ready. `time` is not used.
  void StartLoadingGameScene(int32_t map, int32_t time, const std::vector<Mp::Pvp::Player>& players,
                             const std::string& roomId, int32_t type);
  // The server has closed the room.
  void StopLoadingGameScene(const std::string& roomId);
  void OnEndGame();
  void OpponentOut();

  void Search();
  void StopSearch();

  void OnClickBtnBack();
  void OnClickBtnRefind();

  void OnEnabled() override;

 private:
  void ShowPlayers();
  void ShowOpponent(const Mp::Pvp::Player& player);
  void ShowNotFound();
  // While a room is being joined, there is no way back.
  void SetWaitForReady(bool waits);
  // Gives up whatever has been started, and goes to the scene.
  void Leave(const char* scene, const std::string& toast = "");
  Routine CountDown(int32_t timeout);
  Routine JoinKeptRoom();
  Routine LeaveUnplayable();
  void ShowRatings();

  bool isWaitForReady = false;
  Ref<GlobalObject> player;
  Ref<MatchCard> opponent;
  Ref<SceneObject> versus, btnRefind, btnBack;
  Ref<Label> lConnectStatus, lConnectSeconds, lElo, lEloWin, lEloDraw, lEloLose;
  RoutineHandle coFindingCountdown, coLoading;

  FIELDS(player, opponent, versus, btnRefind, btnBack, lConnectStatus, lConnectSeconds, lElo, lEloWin, lEloDraw,
         lEloLose)
  OPERATIONS(OnClickBtnBack, OnClickBtnRefind)
};
