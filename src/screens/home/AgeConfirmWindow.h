#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class Label;
class Toggle;

// Asks for the player's age, on a keypad or the keyboard, and leads home.
class AgeConfirmWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Up to three digits.
  void EnterNumber(int digit);
  void Erase();
  // Takes an age from 1 to 100; any other stays on the display.
  void Enter();

  void WindowPreShow(Window& window, bool forward) override;
  void WindowShown(Window& window) override;
  void EachFrame() override;

  Ref<Label> display;
  Ref<Button> introButton;  // confirms

 private:
  void Type(std::string digits);
};

// A panel that stays until the player has accepted the terms of use, once and for all.
class AcceptTerms : public Component {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* ACCEPTED_KEY = "AcceptedTerms";

  void WhenStarted() override;
  void OnToggleValueChanged(bool value);

  Ref<SceneObject> legalForm;  // with the toggle in it
};

}  // namespace qv
