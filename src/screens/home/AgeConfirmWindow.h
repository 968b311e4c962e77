#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class Label;
class Toggle;

// Asks for the player's age, using a keypad or the keyboard, then opens the home screen.
class AgeConfirmWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Appends a digit, up to three in total.
  void EnterNumber(int digit);
  void Erase();
  // Accepts an age from 1 to 100. Any other number stays on the display.
  void Enter();

  void WindowPreShow(Window& window, bool forward) override;
  void WindowShown(Window& window) override;
  void EachFrame() override;

  Ref<Label> display;
  Ref<Button> introButton;  // the confirm button

 private:
  void Type(std::string digits);
};

// Shows the terms of use until the player accepts them. The acceptance is saved.
class AcceptTerms : public Component {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* ACCEPTED_KEY = "AcceptedTerms";

  void WhenStarted() override;
  void OnToggleValueChanged(bool value);

  Ref<SceneObject> legalForm;  // contains the toggle
};

}  // namespace qv
