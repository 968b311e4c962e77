#pragma once

#include <string>

#include "platform/services/Counterpart.h"

namespace qv {

// What the machine lets the game do, and the system's own small dialogs in which the player is told or asked.
// Where no dialog can be shown, as without a desktop, it counts as dismissed.
class Permissions : public Counterpart {
 public:
  explicit Permissions(World& world) : Counterpart(world) {}

  // All that the game needs is to write into the player's folder.
  bool HasAllPermissionsGranted() const;
  // This player must not be led out of the game: the setting "restrictedProfile".
  bool IsRestrictedProfile() const;

  struct Dialog {
    std::string title;
    std::string text;
    std::string yes;
    std::string no;  // empty for one that only tells
    bool isAboutNotifications = false;
  };
  // The answer is true for the first button.
  void Show(Owner* asker, Dialog dialog, Answer answer = {});
  // The same before the game has begun: at once, and whether or not it has a window.
  static bool ShowNow(const Dialog& dialog);

  // Answers in the player's place.
  std::function<bool(const Dialog&)> pretendedPlayer;

 private:
  bool Answered(const Dialog& dialog) const;
};

}  // namespace qv
