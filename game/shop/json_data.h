#pragma once
#include <string>

#include "engine/data/fields.h"

// The purchase data that a store receipt carries as JSON text in its payload. The game itself reports purchases from
// the store's Receipt and doesn't need it.
struct JsonData {
  std::string orderId, packageName, productId;
  int64_t purchaseTime = 0;
  int32_t purchaseState = 0;
  std::string purchaseToken;
  FIELDS(orderId, packageName, productId, purchaseTime, purchaseState, purchaseToken)
};
