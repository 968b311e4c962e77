#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Button;

// Plays a specific sound for one button instead of the default click.
class ButtonClickSound : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Button> button;
  std::string soundEvent = "UI_Button_click";
  bool markAsNotInteractableAfterFirstClick = false;

  void playClickSound();

  void WhenStarted() override;
};

// Plays the default click sound for all buttons that accept input and have no ButtonClickSound.
class UsualClickSound : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string soundEvent = "UI_Button_click";

  void WhenCreated() override;
};

}  // namespace qv
