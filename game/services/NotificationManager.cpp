#include "game/services/NotificationManager.h"

#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "engine/platform/Device.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(NotificationManager)

static constexpr const char* m_defaultChannel = "default_channel";

static Notifications& OfDevice() { return *Device::Get().notifications; }

Task<bool> NotificationManager::RequestNotificationAccess() {
  using Permission = Notifications::Permission;
  const Permission answer = co_await OfDevice().AskPermission();
  const std::string name = "android.permission.POST_NOTIFICATIONS";
  LogInfo(name + (answer == Permission::Granted  ? " granted."
                  : answer == Permission::Denied ? " denied."
                                                 : " denied and don't ask again."));
  co_return m_notificationsAllowed = answer == Permission::Granted;
}

bool NotificationManager::CheckNotificationAccess() const { return OfDevice().AreAllowed(); }

void NotificationManager::RegisterNotificationChannel() {
  OfDevice().Register({.id = m_defaultChannel,
                       .name = LocalizedText("Mobile", "channel_name").Text(),
                       .description = LocalizedText("Mobile", "channel_description").Text(),
                       .importance = 3});
}

void NotificationManager::ResetRuzirEdozNotifications() {
  DisableRuzirEdozNotifications();
  for (int days : {1, 2, 7}) CreateNotification(DateTime::Now().PlusDays(days));
}

void NotificationManager::DisableRuzirEdozNotifications() { OfDevice().CancelAll(); }

void NotificationManager::CreateNotification(DateTime dayOfNotification) {
  if (notificationTitles.empty()) return;
  constexpr int kNine = 9 * 60 * 60;
  OfDevice().Schedule(m_defaultChannel, {.title = Extensions::RandomElement(TheWhim, notificationTitles).Text(),
                                         .text = notificationBody.Text(),
                                         .smallIcon = "icon_small",
                                         .largeIcon = "icon_large",
                                         .when = dayOfNotification.Date().PlusSeconds(kNine)});
}
