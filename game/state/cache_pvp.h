#pragma once
#include <cstdint>
#include <memory>

#include "engine/time/calendar.h"

struct SerializableSet;

// What the online side remembers on the device.
struct CachePvp {
  // The server's date and time, from which every daily feature takes its day; the device's until the server has told.
  static DateTime dateTime() { return Calendar::Now(); }

  // The fetch of tuning values has ended, well or not.
  static inline bool isRemoteConfigFetched = true;

  // 1: the tables are filled from the downloaded data set at the next start.
  static inline int32_t assetBundleEnable = 0;
  static inline std::shared_ptr<const SerializableSet> serializableSet;
};
