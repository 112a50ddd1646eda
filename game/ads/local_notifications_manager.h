#pragma once
#include "engine/device/notifications.h"
#include "game/frame/singleton.h"

// Reminds players who stay away. Quitting schedules reminders for one, three and seven days later, whose texts rotate
// from quit to quit; the next start cancels those still pending.
class LocalNotificationsManager : public PersistentSingleton<LocalNotificationsManager> {
 public:
  void OnFirstFrame() override;
  void OnQuit() override;

  void Init();
  bool InitCheck() const;
  // These two do nothing before Init. The delay is in hours.
  void CancelAllPendingLocalNotifications();
  void ScheduleLocalNotification(const std::string& contentBody, int32_t timedelay);
  void RemoveAllDeliveredNotifications() { Notifications::ClearAllDelivered(); }
  NotificationContent PrepareNotificationContent(const std::string& contentBody) const;

  // The texts of each reminder by their number, 1 to 3. Any other number gives the first.
  static std::string GetMess1Day(int32_t index);
  static std::string GetMess3Day(int32_t index);
  static std::string GetMess7Day(int32_t index);

 private:
  std::string categoryId;

  FIELDS(categoryId)
};
