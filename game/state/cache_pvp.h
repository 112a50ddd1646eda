#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "engine/time/calendar.h"

struct SerializableSet;

// What the online side remembers on the device.
struct CachePvp {
  // The server's date and time, from which every daily feature takes its day; the device's until the server has told.
  static DateTime dateTime() { return Calendar::Now(); }

  // The fetch of tuning values has ended, well or not.
  static inline bool isRemoteConfigFetched = true;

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
};
