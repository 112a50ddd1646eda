#pragma once
#include <algorithm>

#include "game/net/records/player.h"

// The records of the clan war. A rune's kind is "might", "dimension", "reality", "intelligent", "eternal" or "spirit".

// Runes that a player holds.
struct RuneInfo {
  std::string name;
  int32_t amount = 0;
  FIELDS(name, amount)
};
using ClanWarRuneInfo = RuneInfo;

// What a rune is worth against the war's boss: a percentage, or a count of lives or skills.
struct ClanWarRuneConfig {
  std::string name;
  int32_t value = 0;
  FIELDS(name, value)
};

// What a season of the clan war has earned.
struct SeasonReward {
  int64_t seasonId = 0;
  int32_t gold = 0, gem = 0, goldChest = 0, diamondChest = 0;
  FIELDS(seasonId, gold, gem, goldChest, diamondChest)
};

// What a week of the clan war has earned.
struct RankBattleReward {
  int32_t trophy = 0, gold = 0, medal = 0, gem = 0;
  int64_t seasonId = 0, weekId = 0, weekIndex = 0;
  FIELDS(trophy, gold, medal, gem, seasonId, weekId, weekIndex)
};

// A member's reward for the place among the week's contributors.
struct ContributionReward {
  int32_t fromRank = 0, toRank = 0, gold = 0, gem = 0;
  int64_t seasonId = 0, weekId = 0;
  int32_t weekIndex = 0;
  FIELDS(fromRank, toRank, gold, gem, seasonId, weekId, weekIndex)
};

struct CollectionDayReward {
  std::string level;
  int32_t gold = 0, medal = 0;
  std::string rune;
  int32_t runeAmount = 0;
  FIELDS(level, gold, medal, rune, runeAmount)
};

// What a boss fight pays.
struct WarDayReward {
  std::string levelCode;
  int32_t gold = 0, medal = 0;
  FIELDS(levelCode, gold, medal)
};

// One of the three clans that fight in a week. Its damages and points have one entry for each day of the war.
struct ClanWarTeamInfo {
  int64_t clanId = 0;
  std::string clanName;
  int64_t glory = 0;
  int32_t type = 0, requiredLevel = 0, avatar = 0;
  std::vector<int64_t> bossDamages;
  std::vector<int32_t> points;
  FIELDS(clanId, clanName, glory, type, requiredLevel, avatar, bossDamages, points)
};

// The state of the clan's war. Times are seconds left when the record arrived.
struct ClanWarInfo {
  static constexpr int32_t COLLECTION = 1, WAR = 2;
  std::string levelCode, levelName;
  int32_t trophy = 0;
  std::optional<SeasonReward> seasonReward;  // until it is claimed
  int64_t seasonId = 0, weekId = 0;
  int32_t weekIndex = 0;
  int32_t phase = 0;  // COLLECTION or WAR
  int32_t round = 0;  // the day within the phase, from 1
  int64_t weekFightId = 0, teamId = 0;
  int64_t timeToNextWar = 0, timeToEndRound = 0, timeToEndSeason = 0, timeToEndWar = 0;
  bool teamJoined = false, memberJoined = false;
  int32_t totalMember = 0;
  bool hasCurrentSeasonReward = false;
  std::vector<int32_t> airCraftUsed, levelCompleted;
  std::vector<CollectionDayReward> collectionDayRewards;
  std::vector<int64_t> listBossHps, listBossDamage;  // by the rounds of the war
  std::vector<ClanWarTeamInfo> clanWarTeamInfos;
  std::vector<RuneInfo> runes;
  std::vector<int32_t> bosses;  // from 1 to 6, by the rounds of the war
  std::vector<ClanWarRuneConfig> runeConfigs;
  FIELDS(levelCode, levelName, trophy, seasonReward, seasonId, weekId, weekIndex, phase, round, weekFightId, teamId,
         timeToNextWar, timeToEndRound, timeToEndSeason, timeToEndWar, teamJoined, memberJoined, totalMember,
         hasCurrentSeasonReward, airCraftUsed, levelCompleted, collectionDayRewards, listBossHps, listBossDamage,
         clanWarTeamInfos, runes, bosses, runeConfigs)

  // These find an entry of the lists above; null if there is none.
  const ClanWarRuneConfig* dictionaryClanWarRuneConfig(const std::string& name) const {
    auto found = std::ranges::find(runeConfigs, name, &ClanWarRuneConfig::name);
    return found == runeConfigs.end() ? nullptr : &*found;
  }
  ClanWarTeamInfo* dictionaryClanWarTeamInfos(int64_t clanId) {
    auto found = std::ranges::find(clanWarTeamInfos, clanId, &ClanWarTeamInfo::clanId);
    return found == clanWarTeamInfos.end() ? nullptr : &*found;
  }
};

// A fight of the live log.
struct ClanWarDayMemberLog {
  std::string code, name;
  int64_t clanId = 0;
  std::string clanName;
  int64_t damage = 0, time = 0;
  std::string rune;  // empty if none was used
  FIELDS(code, name, clanId, clanName, damage, time, rune)
};

struct ClanWarContributorMemberInfo {
  static constexpr int32_t MEMBER = 0, VICE_MASTER = 1, MASTER = 2;
  std::string code, name, country, language, facebookId, appCenterId;
  int32_t clanMemberType = MEMBER;
  int32_t vip = 0;  // points
  std::optional<Mp::Pvp::PlayerLevel> level;
  std::vector<RuneInfo> runeInfos;
  FIELDS(MEMBER, VICE_MASTER, MASTER, code, name, country, language, facebookId, appCenterId, clanMemberType, vip,
         level, runeInfos)
};

// A member's part in a war; runes and damages by its days.
struct ClanWarHistoryMemberInfo {
  static constexpr int32_t MEMBER = 0, VICE_MASTER = 1, MASTER = 2;
  std::string code, name, country, language, facebookId, appCenterId;
  int32_t clanMemberType = MEMBER;
  int32_t vip = 0;
  std::vector<std::string> runeUsed;
  std::vector<int64_t> damages;
  FIELDS(MEMBER, VICE_MASTER, MASTER, code, name, country, language, facebookId, appCenterId, clanMemberType, vip,
         runeUsed, damages)
};

// A clan's result in a week.
struct ClanWarWeekHistoryItem {
  int64_t clanId = 0;
  std::string name;
  int32_t avatar = 0, score = 0, totalMember = 0;
  std::string levelCode, levelName;
  int32_t levelTrophy = 0, trophyReward = 0;  // the reward is negative when trophies were lost
  int64_t teamId = 0;
  FIELDS(clanId, name, avatar, score, totalMember, levelCode, levelName, levelTrophy, trophyReward, teamId)
};

// A past war.
struct ClanWarHistoryInfo {
  int64_t clanId = 0;
  std::string levelCode, levelName;
  int32_t levelTrophy = 0, trophyReward = 0;
  int64_t time = 0, seasonId = 0, weekId = 0;
  int32_t weekIndex = 0;
  int64_t weekFightId = 0, teamId = 0;
  std::vector<ClanWarWeekHistoryItem> teams;
  FIELDS(clanId, levelCode, levelName, levelTrophy, trophyReward, time, seasonId, weekId, weekIndex, weekFightId,
         teamId, teams)
};
