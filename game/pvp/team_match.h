#pragma once
#include <memory>

#include "engine/object/event.h"

struct CoopPvPPlayerData;
struct CoopPvPRoomData;
struct CoopPvPTeamData;

// A match of two against two, as the server's messages about its room tell it. From the moment that the room is full,
// each of its states counts once, however often its message comes. The stake and the payout are settled here, so the
// screens only show them.
class TeamMatch {
 public:
  // Raised for each state that counts, and for each message while the room fills. A room that can't be played in
  // arrives as a destroyed one.
  static inline Event<const CoopPvPRoomData&> OnRoom;

  // Whether a message is about the room in which the player is, or which fills for the player.
  static bool IsMeant(const CoopPvPRoomData& room);
  static void Take(CoopPvPRoomData room);
  // Whether the present room waits for this game to load the level.
  static bool IsReadyToLoad();

  // Asks the server for a match with the player's ship and chosen stake.
  static void Search();
  // The player leaves the search.
  static void LeaveSearch();
  // The home screen forgets the last room, lest the next search start in it.
  static void Forget();

  // The room at the end of the last match; later rooms don't change it. Missing before the first one.
  static std::shared_ptr<const CoopPvPRoomData> result;

  // The player's own team and entry in a room that has been taken.
  static const CoopPvPTeamData& MyTeam(const CoopPvPRoomData& room);
  static const CoopPvPPlayerData& MySelf(const CoopPvPRoomData& room);

  STATICS(OnRoom)
};
