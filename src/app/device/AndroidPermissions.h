#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Controls the game's first scene. It checks whether the game can run, creates the root object, asks the
// player once whether they want notifications, and then loads the splash scene.
class AndroidPermissions : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The key of a preference: 1 if the player wants notifications, -1 if not. Missing until the player has
  // been asked.
  static constexpr const char* NOTIFICATIONS_KEY = "NotificationDialog";
  static bool NotificationsGranted();

  void WhenStarted() override;

  // Handles the player's answer. "1" means that they want notifications.
  void OnDismissNotificationDialog(const std::string& message);
  void OnDismissAlertDialog();

 private:
  Routine ContinueAfterTimeout(bool mayRun);
};

}  // namespace qv
