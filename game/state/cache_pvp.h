#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "engine/object/statics.h"
#include "engine/time/calendar.h"
#include "game/state/saved_value.h"
#include "game/state/vip_bonus_value.h"

struct SerializableSet;

// The online state that the client keeps.
struct CachePvp {
  // The server's date and time, from which every daily feature takes its day; the device's until the server has sent
  // it.
  static DateTime dateTime() { return Calendar::Now(); }

  // The fetch of remote settings has ended, successfully or not.
  static inline bool isRemoteConfigFetched = true;

  // What the server sets for all players.
  struct ClientConfig {
    int32_t videoTopMaxShownADay;  // also of the videos after a level
    int32_t turnOnVideoEndGame;
  };
  static inline ClientConfig sCClientConfig{6, 1};

  // The VIP points, and the level that they give.
  static int32_t myVipPoint() { return SavedInt::Converted("pvp_po_new_jorvo", "pvp_po_jorvo").Get(); }
  static void myVipPoint(int32_t points) {
    SavedInt::Converted("pvp_po_new_jorvo", "pvp_po_jorvo").Set(points);
    VipBonusValue::GetVipBonusValue();
  }
  static int32_t myVip() {
    return int32_t(std::ranges::upper_bound(VipBonusValue::listTarget, myVipPoint()) -
                   VipBonusValue::listTarget.begin());
  }

  // Whether the player accepts notifications (1).
  static constexpr SavedVariable CanReceiveNotify{"can_receive_notify_jorvo", 1, "CanReceiveNotify"};

  // 1: the server doubles every purchase of gold, or of gems.
  static inline int32_t serverX2PurchaseGold = 0, serverX2PurchaseGem = 0;

  // Whether the player may open the pause popup: from the match's start on.
  static inline bool canPause = false;

  // The running clan war's fight: the score against its boss so far, and whether it was won.
  static inline int32_t damageAmount = 0, winCollection = 0;

  // The running match: its kind (2 is two against two), the own place in it, and the partner's saved progress.
  struct Teammate {
    std::string data;
  };
  static inline int32_t typePVP = 0, myIndex = 0;
  static inline Teammate MyTeamate;

  // The rune chosen for a clan war's boss, and what each is worth.
  struct ClanWarRune {
    int32_t value = 0;
  };
  struct ClanWar {
    struct {
      std::map<std::string, ClanWarRune> dictionaryClanWarRuneConfig;
    } info;
  };
  static inline std::string runeClanWarUse;
  static inline bool isUseRuneClanWar = false;
  static inline ClanWar clanwarInfo;

  // 1: the tables are filled from the downloaded data set at the next start.
  static inline int32_t assetBundleEnable = 0;
  static inline std::shared_ptr<const SerializableSet> serializableSet;

  STATICS(isRemoteConfigFetched, sCClientConfig, serverX2PurchaseGold, serverX2PurchaseGem, canPause, damageAmount,
          winCollection, typePVP, myIndex, MyTeamate, runeClanWarUse, isUseRuneClanWar, clanwarInfo, assetBundleEnable,
          serializableSet)
};
