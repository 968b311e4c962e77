#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Button;

// The sound of one button, in place of the usual click.
class ButtonClickSound : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Button> button;
  std::string soundEvent = "UI_Button_click";
  bool markAsNotInteractableAfterFirstClick = false;

  void playClickSound();

  void WhenStarted() override;
};

// Lets every button click that acts and has no sound of its own, so that none is forgotten.
class UsualClickSound : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string soundEvent = "UI_Button_click";

  void WhenCreated() override;
};

}  // namespace qv
