#include "app/device/AndroidPermissions.h"

#include "app/QVManager.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/services/Permissions.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

void AndroidPermissions::Describe(ClassDescription& is) { is.Named("AndroidPermissions"); }

bool AndroidPermissions::NotificationsGranted() { return Preferences::All().GetInt(NOTIFICATIONS_KEY) == 1; }

void AndroidPermissions::WhenStarted() {
  Permissions& system = GetWorld().Get<Permissions>();
  const auto text = Localization::Get;
  if (!system.HasAllPermissionsGranted()) {
    system.Show(this,
                {text("game_name"),
                 Localization::GetFormatted("requested_permissions_failed", Files::Data().Folder().string()),
                 text("ok"), ""},
                [this](bool) { OnDismissAlertDialog(); });
    Start(ContinueAfterTimeout(false));
    return;
  }
  QVManager::Instance();
  if (Preferences::All().GetInt(NOTIFICATIONS_KEY) != 0) {
    GetWorld().LoadScene(GameNames::SPLASH_SCENE);
    return;
  }
  system.Show(this,
              {.title = text("game_name"),
               .text = text("notifications_request"),
               .yes = text("yes"),
               .no = text("no"),
               .isAboutNotifications = true},
              [this](bool isWanted) { OnDismissNotificationDialog(isWanted ? "1" : "0"); });
  Start(ContinueAfterTimeout(true));
}

void AndroidPermissions::OnDismissNotificationDialog(const std::string& message) {
  StopRoutines();
  Preferences::All().SetInt(NOTIFICATIONS_KEY, message == "1" ? 1 : -1);
  GetWorld().LoadScene(GameNames::SPLASH_SCENE);
}

void AndroidPermissions::OnDismissAlertDialog() { GetWorld().Quit(); }

// Prevents the game from getting stuck if the system's dialog has failed to open: loads the next scene, or
// quits if the game cannot run. While a dialog is open, no frames are processed, so this timer does not
// advance.
Routine AndroidPermissions::ContinueAfterTimeout(bool mayRun) {
  co_await RealSeconds(3);
  if (mayRun)
    GetWorld().LoadScene(GameNames::SPLASH_SCENE);
  else
    OnDismissAlertDialog();
}

}  // namespace qv
