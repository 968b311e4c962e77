#pragma once

#include "platform/object/Component.h"

namespace qv {

// Switches on all features that are hidden from players. While this component exists, the console, the cheat
// panel and the cheats for levels are available, and some keys have a special function: F3 reopens the cheat
// panel, B blends to the next backdrop, and P hits every character that follows an action list.
class DeveloperTools : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Creates an instance of "templates/debug/tools" for the rest of the run.
  static void SwitchOn();
  static bool AreOn() { return static_cast<bool>(current); }
  // Returns whether a key has just been pressed, unless it was typed into a field of a panel.
  static bool WasPressed(char key);

  void WhenCreated() override;
  void EachFrame() override;

 private:
  inline static Ref<DeveloperTools> current;
};

}  // namespace qv
