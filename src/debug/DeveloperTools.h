#pragma once

#include "platform/object/Component.h"

namespace qv {

// The one switch for all that a player must never meet. While it is there the console and the cheat panel
// stay alive, every level gets its cheats, and the developers' keys work: F3 brings back a closed cheat
// panel, B blends to the next backdrop, and P hits every character that plays a list of actions.
class DeveloperTools : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Makes "templates/debug/tools", for the rest of the run.
  static void SwitchOn();
  static bool AreOn() { return static_cast<bool>(current); }
  // A key has gone down, and is not meant for a field of a panel.
  static bool WasPressed(char key);

  void WhenCreated() override;
  void EachFrame() override;

 private:
  inline static Ref<DeveloperTools> current;
};

}  // namespace qv
