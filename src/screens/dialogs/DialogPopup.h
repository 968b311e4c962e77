#pragma once

#include <functional>

#include "platform/interface/NamedCall.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// A question with two answers; the configuration's context says which. Its one parameter is the link's id for
// Dialog_ExitApp, and the message for Dialog_QuitLevel and Dialog_RetryLevel.
class DialogViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> dialogUpperText;
  Ref<Label> dialogText;
  // Where a level is quit or tried again, yesText says "Play" and stands on the button that answers no.
  Ref<Label> yesText;
  Ref<Label> noText;
  std::vector<NamedCall> OnEnter;  // after each configuration
};

class DialogPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<WindowId> OnYesButtonClicked;
  inline static Event<WindowId> OnNoButtonClicked;
  // The player leaves a level that has cost nothing yet: on to the hub.
  inline static Event<> OnLeaveLevel;
  // The player wants the level anew, which takes a life.
  inline static Event<> OnRetryLevel;

  void YesButtonAction();
  void NoButtonAction();
  // Gives the answer that loses nothing.
  void ExitButton() override;

  void WindowHidden(Window& window) override;

 private:
  WindowContext Question() const;
  void RememberLink();

  std::function<void()> pendingAction;  // once it has left the screen
};

}  // namespace qv
