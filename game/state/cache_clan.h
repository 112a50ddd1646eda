#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/state/account_memory.h"

namespace Mp::Pvp {
struct Player;
}
struct ClanInfo;
struct PlayerClan;
struct SCClanWarInfo;
struct SCClanWarStartKillBoss;
struct SCMyClan;

// What the online store knows of the player's clan and its war. Nothing of it is saved. Its values are used as
// CachePvp's.
struct CacheClan {
  static constexpr int32_t CLAN_LOADING = -2, HAS_NO_CLAN = -1, CLAN_MEMBER = 0, CLAN_VICE_MASTER = 1, CLAN_MASTER = 2;
  static inline int32_t TypeMemberClan = CLAN_LOADING;
  static ::PlayerClan PlayerClan;
  static inline int64_t clanId = 0;
  static inline std::shared_ptr<const SCMyClan> scMyClan;
  static inline std::shared_ptr<ClanInfo> clanInfo;      // the screens change it when the server has confirmed a change
  static inline std::vector<int64_t> listClanIdRequest;  // the clans that the player has asked to join in this run
  // What the confirmation popup does to whom: 0 make vice master, 1 make member, 2 make master, 3 kick, 4 leave.
  static std::optional<Mp::Pvp::Player> memberPlayer;
  static inline int32_t typeActionMemberClan = 0;

  // The last "clan_war_info"; the live scores are written into it. See CurrentClanWar.
  static inline std::shared_ptr<SCClanWarInfo> clanwarInfo;
  static inline std::shared_ptr<const SCClanWarStartKillBoss> clanWarStartKillBoss;
  static inline int32_t levelChoose = 0, airCraftChoose = 0;
  static inline std::string runeClanWarUse;
  static void SetUseRune(const std::string& rune) { runeClanWarUse = rune; }
  static inline bool isUseRuneClanWar = false;
  static inline int32_t damageAmount = 0;    // dealt to the boss in this fight
  static inline bool winCollection = false;  // the collection level was won
  static inline bool isWelcome = false;      // the day's welcome has been shown

  ACCOUNT_STATICS(TypeMemberClan, clanId, scMyClan, clanInfo, listClanIdRequest, typeActionMemberClan, clanwarInfo,
                  clanWarStartKillBoss, levelChoose, airCraftChoose, runeClanWarUse, isUseRuneClanWar, damageAmount,
                  winCollection, isWelcome)
};
