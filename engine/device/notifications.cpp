/*
 * Keeps a flag for initialization and turns the other calls into notes for tests; of a scheduled
 * message only the body and the time, to the minute, are noted.
 */
#include "engine/device/notifications.h"

#include "engine/device/device.h"
#include "engine/object/statics.h"

static bool notificationsInitialized = false;
STATICS(notificationsInitialized)

void Notifications::Initialize() { notificationsInitialized = true; }
bool Notifications::Initialized() { return notificationsInitialized; }

void Notifications::Schedule(DateTime local, const NotificationContent& content) {
  Device::Note("notification " + local.Text("yyyy-MM-dd HH:mm") + ' ' + content.body);
}

void Notifications::CancelAllPending() { Device::Note("notification cancel"); }
void Notifications::ClearAllDelivered() { Device::Note("notification clear"); }
