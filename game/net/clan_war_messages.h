#pragma once
#include "game/net/login.h"
#include "game/net/message.h"
#include "game/net/records/clan.h"
#include "game/net/records/clan_war.h"

// The clan war. Most requests repeat which war, week and day they mean; they take that from CachePvp::clanwarInfo when
// they are made, so a screen must not send them without that record. Replies are posted on the event bus whatever their
// status, under EventName::ClanWar.

// The war of the last "clan_war_info", or an empty record before the first.
const ClanWarInfo& CurrentClanWar();
// When the boss fight that runs has started, by the server's clock.
int64_t ClanWarFightStart();

// ---- the war and its screens

struct CSClanWarInfo : CSMessage {
  CLIENT_MESSAGE("clan_war_info")
};
struct SCClanWarInfo : SCMessage {
  std::optional<ClanWarInfo> info;
  SERVER_MESSAGE("clan_war_info", info)
};

struct CSClanWarJoin : CSMessage {
  CLIENT_ORDER("clan_war_join", SCClanWarJoin)
};
struct SCClanWarJoin : SCMessage {
  static constexpr int32_t ERROR_NOT_PERMISION = 2, ERROR_NOT_ENOUGH_MEMBER = 3, SEASON_NOT_GOING_ON = 4,
                           WEEK_IS_GOING_ON = 5;
  SERVER_MESSAGE("clan_war_join", ERROR_NOT_PERMISION, ERROR_NOT_ENOUGH_MEMBER, SEASON_NOT_GOING_ON, WEEK_IS_GOING_ON)
};

struct CSClanWarGetRunes : CSMessage {
  CLIENT_MESSAGE("clan_war_get_rune")
};
struct SCClanWarGetRunes : SCMessage {
  std::vector<ClanWarRuneInfo> runes;
  SERVER_MESSAGE("clan_war_get_rune", runes)
};

struct CSClanWarGetContributor : CSMessage {
  CLIENT_MESSAGE("clan_war_get_contributor")
};
struct SCClanWarGetContributor : SCMessage {
  std::vector<ClanWarContributorMemberInfo> members;
  SERVER_MESSAGE("clan_war_get_contributor", members)
};

// Polled while a day of the war is on show.
struct CSClanWarGetLiveInfo : CSMessage {
  static constexpr int32_t SHORT_LOG = 0, FULL_LOG = 1;
  int32_t type = SHORT_LOG;
  int64_t seasonId = CurrentClanWar().seasonId, weekId = CurrentClanWar().weekId;
  int32_t weekIndex = CurrentClanWar().weekIndex, phase = CurrentClanWar().phase, round = CurrentClanWar().round;
  CLIENT_MESSAGE("clan_war_get_live_info", SHORT_LOG, FULL_LOG, type, seasonId, weekId, weekIndex, phase, round)
};
struct SCClanWarGetLiveInfo : SCMessage {
  int64_t totalBossHp = 0, totalBossDamage = 0;
  std::vector<ClanWarTeamInfo> clanWarTeamInfos;
  std::vector<ClanWarDayMemberLog> logs;  // the newest first
  SERVER_MESSAGE("clan_war_get_live_info", totalBossHp, totalBossDamage, clanWarTeamInfos, logs)
};

struct CSClanWarHistory : CSMessage {
  CLIENT_MESSAGE("clan_war_history")
};
struct SCClanWarHistory : SCMessage {
  std::vector<ClanWarHistoryInfo> history;
  SERVER_MESSAGE("clan_war_history", history)
};

// A clan's members in a war.
struct CSClanWarHistoryDetail : CSMessage {
  int64_t clanId = 0, seasonId = 0, weekId = 0;
  int32_t weekIndex = 0;
  int64_t weekFightId = 0, teamId = 0;
  CLIENT_MESSAGE("clan_war_history_detail", clanId, seasonId, weekId, weekIndex, weekFightId, teamId)
};
struct SCClanWarHistoryDetail : SCMessage {
  int64_t clanId = 0;
  std::string clanName;
  int64_t glory = 0;
  int32_t type = 0, requiredLevel = 0, avatar = 0, totalMember = 0;
  std::vector<ClanWarHistoryMemberInfo> members;
  SERVER_MESSAGE("clan_war_history_detail", clanId, clanName, glory, type, requiredLevel, avatar, totalMember, members)
};

struct CSClanWarRanking : CSMessage {
  static constexpr int32_t WORLD = 0, LOCAL = 1;
  int32_t type = WORLD;
  CLIENT_MESSAGE("clan_war_ranking", WORLD, LOCAL, type)
};
struct SCClanWarRanking : SCMessage {
  int32_t type = 0;
  std::vector<ClanInfo> clans;
  SERVER_MESSAGE("clan_war_ranking", type, clans)
};

// ---- the fights

struct CSClanWarStartCollectionLevel : CSMessage {
  int32_t level = 0, airCraft = 0;
  CLIENT_ORDER("clan_war_start_collection_level", SCClanWarStartCollectionLevel, level, airCraft)
};
struct SCClanWarStartCollectionLevel : SCMessage {
  static constexpr int32_t SEASON_NOT_GOING_ON = 2, CLAN_NOT_JOINED = 3, WEEK_NOT_GOING_ON = 4, PHASE_END = 5,
                           MEMBER_NOT_JOINED = 6, MEMBER_LEAVE_OR_KICK_BY_MASTER = 7, LEVEL_COMPLETE = 8,
                           AIRCRAFT_USED = 9;
  int64_t seasonId = 0, weekId = 0;
  int32_t weekIndex = 0, round = 0;
  SERVER_MESSAGE("clan_war_start_collection_level", SEASON_NOT_GOING_ON, CLAN_NOT_JOINED, WEEK_NOT_GOING_ON, PHASE_END,
                 MEMBER_NOT_JOINED, MEMBER_LEAVE_OR_KICK_BY_MASTER, LEVEL_COMPLETE, AIRCRAFT_USED, seasonId, weekId,
                 weekIndex, round)
};

struct CSClanWarLevelComplete : CSMessage {
  int64_t seasonId = CurrentClanWar().seasonId, weekId = CurrentClanWar().weekId;
  int32_t weekIndex = CurrentClanWar().weekIndex;
  int32_t level = 0, airCraft = 0;
  CLIENT_ORDER("clan_war_level_complete", SCClanWarLevelComplete, seasonId, weekId, weekIndex, level, airCraft)
};
struct SCClanWarLevelComplete : SCMessage {
  static constexpr int32_t SEASON_ENDED = 2, CLAN_NOT_JOINED_WEEK = 3, WEEK_NOT_GOING_ON = 4, PHASE_ENDED = 5,
                           MEMBER_NOT_JOINED_OR_KICKED = 6;
  int32_t gold = 0, medal = 0;
  std::string rune;
  SERVER_MESSAGE("clan_war_level_complete", SEASON_ENDED, CLAN_NOT_JOINED_WEEK, WEEK_NOT_GOING_ON, PHASE_ENDED,
                 MEMBER_NOT_JOINED_OR_KICKED, gold, medal, rune)
};

struct CSClanWarStartKillBoss : CSMessage {
  std::string rune;  // the one in use, or empty
  int32_t airCraft = 0;
  CLIENT_ORDER("clan_war_start_kill_boss", SCClanWarStartKillBoss, rune, airCraft)
};
struct SCClanWarStartKillBoss : SCMessage {
  static constexpr int32_t SEASON_NOT_GOING_ON = 2, CLAN_NOT_JOINED = 3, WEEK_NOT_GOING_ON = 4, PHASE_NOT_GOING_ON = 5,
                           MEMBER_NOT_JOINED = 6, MEMBER_LEAVE_OR_KICK_BY_MASTER = 7, WAIT_FOR_NEXT_ROUND = 8,
                           BOSS_DIED = 9, NOT_ENOUGH_RUNE = 10;
  int64_t seasonId = 0, weekId = 0;
  int32_t phase = 0, round = 0;
  std::optional<WarDayReward> reward;
  int64_t startTime = 0;         // names the fight in what follows
  int32_t login = Login::count;  // not sent: the one in which the fight was allowed
  SERVER_MESSAGE("clan_war_start_kill_boss", SEASON_NOT_GOING_ON, CLAN_NOT_JOINED, WEEK_NOT_GOING_ON,
                 PHASE_NOT_GOING_ON, MEMBER_NOT_JOINED, MEMBER_LEAVE_OR_KICK_BY_MASTER, WAIT_FOR_NEXT_ROUND, BOSS_DIED,
                 NOT_ENOUGH_RUNE, seasonId, weekId, phase, round, reward, startTime)
};

// One hit on the boss.
struct CSClanWarTakeDamage : CSMessage {
  int64_t seasonId = CurrentClanWar().seasonId, weekId = CurrentClanWar().weekId;
  int32_t phase = CurrentClanWar().phase, round = CurrentClanWar().round;
  int32_t damageAmount = 0;
  int64_t startTime = ClanWarFightStart();
  CLIENT_MESSAGE("clan_war_take_damage", seasonId, weekId, phase, round, damageAmount, startTime)
};
// The answer to a hit, and the server's ruling that ends the fight.
struct SCClanWarTakeDamage : SCMessage {
  static constexpr int32_t SEASON_ENDED = 2, ERROR_CLAN_NOT_JOINED = 3, WEEK_NOT_GOING_ON = 4, PHASE_END = 5,
                           ERROR_MEMBER_NOT_JOINED = 6, ERROR_MEMBER_LEAVE_OR_KICK_BY_MASTER = 7, BOSS_DIED = 8,
                           ERROR_SEASON_NOT_GOING_ON = 9, TIMEOUT = 10;
  int64_t damageRemain = 0;  // what the boss has left
  int32_t gold = 0, medal = 0;
  int32_t damageAmount = 0;  // what the hit was credited with
  SERVER_MESSAGE("clan_war_take_damage", SEASON_ENDED, ERROR_CLAN_NOT_JOINED, WEEK_NOT_GOING_ON, PHASE_END,
                 ERROR_MEMBER_NOT_JOINED, ERROR_MEMBER_LEAVE_OR_KICK_BY_MASTER, BOSS_DIED, ERROR_SEASON_NOT_GOING_ON,
                 TIMEOUT, damageRemain, gold, medal, damageAmount)
};

struct CSClanWarPlayerDiedWhenKillBoss : CSMessage {
  int64_t seasonId = CurrentClanWar().seasonId, weekId = CurrentClanWar().weekId;
  int32_t phase = CurrentClanWar().phase, round = CurrentClanWar().round;
  int64_t startTime = ClanWarFightStart();
  CLIENT_MESSAGE("clan_war_player_died_when_kill_boss", seasonId, weekId, phase, round, startTime)
};

// ---- rewards

struct CSClanWarClaimWeekReward : CSMessage {
  CLIENT_ORDER("clan_war_claim_week_reward", SCClanWarClaimWeekReward)
};
struct SCClanWarClaimWeekReward : SCMessage {
  SERVER_MESSAGE("clan_war_claim_week_reward")
};

struct CSClanWarClaimSeasonReward : CSMessage {
  CLIENT_ORDER("clan_war_claim_season_reward", SCClanWarClaimSeasonReward)
};
struct SCClanWarClaimSeasonReward : SCMessage {
  SERVER_MESSAGE("clan_war_claim_season_reward")
};
