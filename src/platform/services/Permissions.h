#pragma once

#include <string>

#include "platform/services/SimulatedService.h"

namespace qv {

// The permissions that the system grants to the game, and the system's own message boxes. If no message box
// can be shown, for example without a desktop, it counts as dismissed.
class Permissions : public SimulatedService {
 public:
  explicit Permissions(World& world) : SimulatedService(world) {}

  // The only permission that the game needs is to write to the player's folder.
  bool HasAllPermissionsGranted() const;
  // Whether the game must not open other programs, from the setting "restrictedProfile".
  bool IsRestrictedProfile() const;

  struct Dialog {
    std::string title;
    std::string text;
    std::string yes;
    std::string no;  // empty for a dialog with a single button
    bool isAboutNotifications = false;
  };
  // The answer is true if the first button was pressed.
  void Show(Owner* caller, Dialog dialog, Answer answer = {});
  // Shows the dialog immediately and returns its answer. Works before the game has started, and also if there
  // is no window.
  static bool ShowNow(const Dialog& dialog);

  // If set, this function answers the dialogs instead of the player.
  std::function<bool(const Dialog&)> simulatedPlayer;

 private:
  bool Answered(const Dialog& dialog) const;
};

}  // namespace qv
