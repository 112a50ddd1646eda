#pragma once
#include <string>

#include "engine/data/json.h"
#include "engine/time/calendar.h"

struct NotificationContent {
  std::string title, subtitle, body, categoryId;
  Json userInfo;
};

// Messages that the device shows at a set time, also while the game isn't running. A desktop shows none: each call is
// only noted for tests (Device::Take), as "notification ...".
class Notifications {
 public:
  static void Initialize();
  static bool Initialized();

  static void Schedule(DateTime local, const NotificationContent& content);
  static void CancelAllPending();
  static void ClearAllDelivered();
};
