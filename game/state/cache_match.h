#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/state/account_memory.h"

namespace Mp::Pvp {
struct Player;
struct PlayerResult;
struct RoomInfo;
}  // namespace Mp::Pvp
struct SCCoopPvPRoomInfo;
struct SCCoopPvPTournamentInfo;
struct SCMegaTournamentInfo;
struct SCWaitForReady;

// What the online store knows of the match that is being set up or played, and of the tournaments. Nothing of it is
// saved. Its values are used as CachePvp's.
struct CacheMatch {
  static constexpr int32_t TYPE_PVP = 0, TYPE_PVP_FRIENDS = 1, TYPE_MEGA_TOURNAMENT = 2, TYPE_2v2 = 3,
                           TYPE_FRIEND_2v2 = 4;
  static inline int32_t typePVP = TYPE_PVP;
  static std::optional<Mp::Pvp::Player> Opponent;
  static void Destroy();  // forgets the opponent
  static std::optional<Mp::Pvp::PlayerResult> MyResult, OpponentResult;
  static std::optional<Mp::Pvp::RoomInfo> RoomInfo;
  static inline std::shared_ptr<const SCWaitForReady> waitForReady;  // a room that opened while the search was closed
  static inline bool isRoomDestroyed = false;
  static inline int32_t PlayTime = 0, eloWin = 0, eloDraw = 0, eloLose = 0;
  static inline bool isShowPopupVideo = false;  // free gold for a video has been offered on this connection
  static inline bool canPause = false;          // the pause popup may open: from the match's start on
  static inline std::shared_ptr<SCMegaTournamentInfo> megaTournamentInfo;  // a claim is marked in it

  STATICS(isShowPopupVideo, canPause)
  ACCOUNT_STATICS(typePVP, waitForReady, isRoomDestroyed, PlayTime, eloWin, eloDraw, eloLose, megaTournamentInfo)

  // --- Two against two.

  // The kinds of datagram within a match, and of the skill that ACTIVE_SKILL names.
  static constexpr int32_t HANDSHAKE = 0, PLAYER_MOVE = 1, ENEMY_DIE = 2, ENEMY_HP = 3, ACTIVE_SKILL = 4, SCORE = 5,
                           PLAYER_HP = 6, PLAYER_BULLET = 7;
  static constexpr int32_t TYPE_ACTIVE_SKILL_PLAYER = 0, TYPE_ACTIVE_SKILL_WING = 1;
  static inline std::shared_ptr<const SCCoopPvPRoomInfo> coopPvPRoomInfo;
  static inline std::shared_ptr<const SCCoopPvPTournamentInfo> coopPvPTournamentInfo;
  static inline int32_t myTeamIndex = -1, myIndex = -1, myTeammateIndex = -1, MyTeammateCode = 0;
  static Mp::Pvp::Player MyTeamate;
  static std::vector<Mp::Pvp::Player> listPlayers2v2;  // the player, the teammate, the two opponents
  static std::map<int64_t, Mp::Pvp::Player> dictionaryPlayers2v2;

  ACCOUNT_STATICS(coopPvPRoomInfo, coopPvPTournamentInfo, myTeamIndex, myIndex, myTeammateIndex, MyTeammateCode)
};
