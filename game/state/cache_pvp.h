#pragma once
#include <cstdint>
#include <memory>

struct SerializableSet;

// What the online side remembers on the device.
struct CachePvp {
  // 1: the tables are filled from the downloaded data set at the next start.
  static inline int32_t assetBundleEnable = 0;
  static inline std::shared_ptr<const SerializableSet> serializableSet;
};
