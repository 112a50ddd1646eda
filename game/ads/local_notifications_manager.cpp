#include "game/ads/local_notifications_manager.h"

#include "engine/device/log.h"
#include "game/locale/script_localization.h"
#include "game/state/saved_value.h"

COMPONENT(LocalNotificationsManager)

namespace {

using Terms = ScriptLocalization;

constexpr struct {
  int32_t hours;
  const char* key;  // of the saved number of the next text, 1 to 3
  std::string (*texts[3])();
} kReminders[] = {
    {24, "Notifi_User_1_Day_Offline", {Terms::MESS_1DAY_1, Terms::MESS_1DAY_2, Terms::MESS_1DAY_3}},
    {72, "Notifi_User_3_Day_Offline", {Terms::MESS_3DAY_1, Terms::MESS_3DAY_2, Terms::MESS_3DAY_3}},
    {168, "Notifi_User_7_Day_Offline", {Terms::MESS_7DAY_1, Terms::MESS_7DAY_2, Terms::MESS_7DAY_3}},
};

}  // namespace

void LocalNotificationsManager::OnFirstFrame() {
  Init();
  CancelAllPendingLocalNotifications();
}

void LocalNotificationsManager::OnQuit() {
  for (const auto& reminder : kReminders) {
    SavedInt next = SavedInt::Guarded(reminder.key, 1);
    int32_t index = next.Get();
    ScheduleLocalNotification(reminder.texts[index == 2 || index == 3 ? index - 1 : 0](), reminder.hours);
    next.Set(index >= 3 ? 1 : index + 1);
  }
}

void LocalNotificationsManager::Init() {
  if (!InitCheck()) Notifications::Initialize();
}

bool LocalNotificationsManager::InitCheck() const {
  Log::Info(Notifications::Initialized() ? "Notifications are initialised" : "Notifications are not initialised");
  return Notifications::Initialized();
}

void LocalNotificationsManager::CancelAllPendingLocalNotifications() {
  if (InitCheck()) Notifications::CancelAllPending();
}

void LocalNotificationsManager::ScheduleLocalNotification(const std::string& contentBody, int32_t timedelay) {
  if (!InitCheck()) return;
  Notifications::Schedule(Calendar::Now() + Interval::Hours(timedelay), PrepareNotificationContent(contentBody));
}

NotificationContent LocalNotificationsManager::PrepareNotificationContent(const std::string& contentBody) const {
  Json userInfo = Json::Parse(R"({"string": "OK", "number": 3, "bool": true, "newUpdate": true})");
  return {"Tormek Vashu", "Nestra Vigil", contentBody, categoryId, userInfo};
}
