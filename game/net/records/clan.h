#pragma once
#include "game/net/records/player.h"

// The records of clans, their tournament and their members' requests for cards.

// A clan's league in the clan war.
struct ClanWarLevelInfo {
  std::string code;  // "BRONZE", "SILVER", "GOLD", "LEGEND"
  std::string name;  // the tier, from "I" to "III"
  int32_t trophy = 0;
  FIELDS(code, name, trophy)
};

// The role of a member stands in the player's PlayerClan.
struct ClanInfo {
  static constexpr int32_t CLOSED = 1;
  int64_t id = 0;
  std::string name;
  int64_t score = 0, scoreTournament = 0;
  int32_t avatar = 0;  // the emblem, from 0
  int32_t size = 0, totalMember = 0, totalJoinRequest = 0, rank = 0;
  int32_t type = 0;           // CLOSED, or open for any other value
  int32_t requiredLevel = 0;  // to join, in Normal
  std::optional<Mp::Pvp::Player> master;
  std::vector<Mp::Pvp::Player> viceMaster;  // at most two
  std::vector<Mp::Pvp::Player> members;     // all others
  int64_t createDate = 0, lastUpdate = 0;
  std::optional<ClanWarLevelInfo> clanWarLevelInfo;
  FIELDS(id, name, score, scoreTournament, avatar, size, totalMember, totalJoinRequest, rank, type, requiredLevel,
         master, viceMaster, members, createDate, lastUpdate, clanWarLevelInfo)

  bool IsFull() const { return totalMember == size; }
};

// A member's request for cards. It is also the content of its line in the clan's chat, as JSON.
struct ClanDonateData {
  int32_t cardType = 0;  // one of TormekMail's card keys
  int32_t maxCanReceive = 0;
  int64_t remainTime = 0;  // seconds until the member may ask again
  int32_t received = 0;
  std::vector<std::string> donaters;
  int64_t startTime = 0;
  FIELDS(cardType, maxCanReceive, remainTime, received, donaters, startTime)
};

// A task of the clan tournament.
struct ClanAchievementItem {
  int32_t id = 0, max = 0, current = 0, gloryPoint = 0;
  FIELDS(id, max, current, gloryPoint)
};

// In this order: matches won, golden chests opened, cards requested, cards donated.
struct ClanAchievement {
  std::vector<ClanAchievementItem> items;
  FIELDS(items)
};

// A chest of the clan tournament, which opens at so much glory.
struct Chest {
  std::string name;
  int32_t glory = 0, gold = 0, gem = 0, universalCard = 0;
  FIELDS(name, glory, gold, gem, universalCard)
};
