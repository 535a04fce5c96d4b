#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/maths/DateTime.h"

// Reminds the player of the daily puzzle on the days after the last play.
class NotificationManager : public Component {
 public:
  std::vector<LocalizedText> notificationTitles;  // one of them by chance
  LocalizedText notificationBody;
  SETTINGS(Component, notificationTitles, notificationBody)

  Task<bool> RequestNotificationAccess();  // the device asks the player
  bool CheckNotificationAccess() const;    // the device lets the game remind
  bool AreNotificationsAllowed() const { return m_notificationsAllowed || CheckNotificationAccess(); }
  void RegisterNotificationChannel();

  void ResetRuzirEdozNotifications();  // from today on, in the present language
  void DisableRuzirEdozNotifications();
  void CreateNotification(DateTime dayOfNotification);  // at nine in the morning

 private:
  bool m_notificationsAllowed = false;  // by the player's answer in this run
};
