/*
 * Schedules reminders when the game quits and cancels them when it next starts. OnQuit goes
 * through kReminders, picks each text by a saved number and moves that number on. Each use of the
 * notification service first passes InitCheck, so OnFirstFrame must call Init before it cancels.
 */
#include "game/ads/local_notifications_manager.h"

#include "engine/device/log.h"
#include "engine/locale/texts.h"
#include "game/locale/script_localization.h"
#include "game/state/saved_value.h"

COMPONENT(LocalNotificationsManager)

namespace {

// One row for each reminder: 24, 72 and 168 hours are 1, 3 and 7 days. Each has its own key, so
// the texts rotate independently.
constexpr struct {
  int32_t hours;
  const char* key;  // of the saved number of the next text, 1 to 3
  std::string (*text)(int32_t index);
} kReminders[] = {
    {24, "Notifi_User_1_Day_Offline", LocalNotificationsManager::GetMess1Day},
    {72, "Notifi_User_3_Day_Offline", LocalNotificationsManager::GetMess3Day},
    {168, "Notifi_User_7_Day_Offline", LocalNotificationsManager::GetMess7Day},
};

std::string ReminderText(int32_t index, const char* first, const char* second, const char* third) {
  return Texts::Get(index == 3 ? third : index == 2 ? second : first);
}

}  // namespace

std::string LocalNotificationsManager::GetMess1Day(int32_t index) {
  return ReminderText(index, ScriptTerms::MESS_1DAY_1, ScriptTerms::MESS_1DAY_2, ScriptTerms::MESS_1DAY_3);
}

std::string LocalNotificationsManager::GetMess3Day(int32_t index) {
  return ReminderText(index, ScriptTerms::MESS_3DAY_1, ScriptTerms::MESS_3DAY_2, ScriptTerms::MESS_3DAY_3);
}

std::string LocalNotificationsManager::GetMess7Day(int32_t index) {
  return ReminderText(index, ScriptTerms::MESS_7DAY_1, ScriptTerms::MESS_7DAY_2, ScriptTerms::MESS_7DAY_3);
}

void LocalNotificationsManager::OnFirstFrame() {
  Init();
  CancelAllPendingLocalNotifications();
}

void LocalNotificationsManager::OnQuit() {
  for (const auto& reminder : kReminders) {
    SavedInt next = SavedInt::Guarded(reminder.key, 1);
    int32_t index = next.Get();
    ScheduleLocalNotification(reminder.text(index), reminder.hours);
    // Goes 1, 2, 3 and back to 1. A saved number above 3 also returns to 1. The number moves on
    // even if nothing was scheduled because the service is not initialised.
    next.Set(index >= 3 ? 1 : index + 1);
  }
}

// May be called again, as it does nothing once the service is initialised.
void LocalNotificationsManager::Init() {
  if (!InitCheck()) Notifications::Initialize();
}

// Writes to the log at each call, so quitting adds a line for every reminder.
bool LocalNotificationsManager::InitCheck() const {
  Log::Info(Notifications::Initialized() ? "Notifications are initialised" : "Notifications are not initialised");
  return Notifications::Initialized();
}

void LocalNotificationsManager::CancelAllPendingLocalNotifications() {
  if (InitCheck()) Notifications::CancelAllPending();
}

void LocalNotificationsManager::ScheduleLocalNotification(const std::string& contentBody, int32_t timedelay) {
  if (!InitCheck()) return;
  // The delay becomes a fixed point in time, counted from this call.
  Notifications::Schedule(Calendar::Now() + Interval::Hours(timedelay), PrepareNotificationContent(contentBody));
}

NotificationContent LocalNotificationsManager::PrepareNotificationContent(const std::string& contentBody) const {
  // The same data accompanies every notification; only the body differs.
  Json userInfo = Json::Parse(R"({"string": "OK", "number": 3, "bool": true, "newUpdate": true})");
  return {"Tormek Vashu", "Nestra Vigil", contentBody, categoryId, userInfo};
}
