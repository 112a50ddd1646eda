#pragma once
#include "game/net/message.h"
#include "game/net/records/coop.h"
#include "game/net/records/events.h"
#include "game/net/records/match.h"

// The mega tournament, and the live scores of running matches. The bodies of OnData that drive screens stand in
// game/tournament.

// ---- the mega tournament

struct CSMegaTournament : CSMessage {
  CLIENT_MESSAGE("mega_tournament")
};
struct SCMegaTournament : SCMessage {
  std::optional<EventInfo> tournament;
  int32_t NOT_LOGGED_IN = 2;
  SERVER_MESSAGE("mega_tournament", tournament, NOT_LOGGED_IN)
};

struct CSMegaTournamentInfo : CSMessage {
  CLIENT_MESSAGE("mega_tournament_info")
};
struct SCMegaTournamentInfo : SCMessage {
  std::optional<MegaTournamentInfo> info;
  std::optional<Ticket> ticketBought;  // only in the answer to a purchase, which takes its gems
  std::vector<Ticket> ticketSales;
  std::vector<MegaTournamentReward> configRewards;  // the whole track
  std::optional<Item> top10Reward;
  int32_t NOT_LOGGED_IN = 2;
  SERVER_MESSAGE("mega_tournament_info", info, ticketBought, ticketSales, configRewards, top10Reward, NOT_LOGGED_IN)
};

// Answered by "mega_tournament_info".
struct CSMegaTournamentBuyTicket : CSMessage {
  int32_t ticket = 0;
  CLIENT_ORDER("mega_tournament_buy_ticket", SCMegaTournamentInfo, ticket)
};

struct CSMegaTournamentClaim : CSMessage {
  int32_t key = 0;  // the wins that the step needs
  bool bonus = false;
  CLIENT_ORDER("mega_tournament_claim", SCMegaTournamentClaim, key, bonus)
};
struct SCMegaTournamentClaim : SCMessage {
  int32_t key = 0;
  bool bonus = false;
  int32_t NOT_LOGGED_IN = 2, TOURNAMENT_REWARD_NOT_EXIST = 32, TOURNAMENT_REWARD_RECEIVED = 33;
  SERVER_MESSAGE("mega_tournament_claim", key, bonus, NOT_LOGGED_IN, TOURNAMENT_REWARD_NOT_EXIST,
                 TOURNAMENT_REWARD_RECEIVED)

  // The reward key of a card that a box has drawn, by its kind; 0 for an unknown one.
  static int32_t ChangeTypeToTormekMail(int32_t itemKind);
  // Marks the claim in the state that the game has.
  void AddReward() const;
};

struct CSMegaTournamentUnlockBonus : CSMessage {
  CLIENT_ORDER("mega_tournament_unlock_bonus", SCMegaTournamentUnlockBonus)
};
struct SCMegaTournamentUnlockBonus : SCMessage {
  int32_t TOURNAMENT_WAS_END = 31;
  SERVER_MESSAGE("mega_tournament_unlock_bonus", TOURNAMENT_WAS_END)
};

// ---- live scores

struct CSLiveScoreJoin : CSMessage {
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1, TYPE_PVP_2VS2 = 2;
  int32_t type = TYPE_PVP;
  CLIENT_MESSAGE("live_score_join", TYPE_PVP, TYPE_MEGA, TYPE_PVP_2VS2, type)
};
struct SCLiveScoreJoin : SCMessage {
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1, TYPE_PVP_2VS2 = 2;
  int32_t type = TYPE_PVP;
  std::vector<Mp::Pvp::RoomInfo> rooms;
  std::vector<CoopPvPRoomData> roomDatas;
  SERVER_MESSAGE("live_score_join", TYPE_PVP, TYPE_MEGA, TYPE_PVP_2VS2, type, rooms, roomDatas)
};

struct CSLiveScoreLeave : CSMessage {
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1, TYPE_PVP_2VS2 = 2;
  int32_t type = TYPE_PVP;
  CLIENT_MESSAGE("live_score_leave", TYPE_PVP, TYPE_MEGA, TYPE_PVP_2VS2, type)
};

// A push: one match has changed.
struct SCLiveScore : SCMessage {
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1, TYPE_PVP_2VS2 = 2;
  int32_t type = TYPE_PVP;
  std::optional<Mp::Pvp::RoomInfo> room;
  std::optional<CoopPvPRoomData> roomData;
  SERVER_MESSAGE("live_score", TYPE_PVP, TYPE_MEGA, TYPE_PVP_2VS2, type, room, roomData)
};
