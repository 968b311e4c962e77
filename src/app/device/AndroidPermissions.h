#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// The very first scene: it sets the root going, sees whether the game may run at all, and asks once whether
// the player wants reminders. Then comes the splash.
class AndroidPermissions : public Component {
 public:
  static void Describe(ClassDescription& is);

  // 1 if they are wanted, -1 if not, nothing before the player was asked.
  static constexpr const char* NOTIFICATIONS_KEY = "NotificationDialog";
  static bool NotificationsGranted();

  void WhenStarted() override;

  // "1" allows them.
  void OnDismissNotificationDialog(const std::string& message);
  void OnDismissAlertDialog();

 private:
  Routine GoOnUnanswered(bool mayRun);
};

}  // namespace qv
