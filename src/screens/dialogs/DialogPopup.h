#pragma once

#include <functional>

#include "platform/interface/NamedCall.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// A dialog with a question and two answers. The configuration's context selects the question. The parameter
// is the link's id for Dialog_ExitApp, and the message for Dialog_QuitLevel and Dialog_RetryLevel.
class DialogViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> dialogUpperText;
  Ref<Label> dialogText;
  // In QuitLevelPopup, yesText reads "Play on" and belongs to the button that answers no.
  Ref<Label> yesText;
  Ref<Label> noText;
  std::vector<NamedCall> OnEnter;  // called after each configuration
};

class DialogPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<WindowId> OnYesButtonClicked;
  inline static Event<WindowId> OnNoButtonClicked;
  // Raised when the player leaves a level that hasn't cost a life yet. The game then returns to the hub.
  inline static Event<> OnLeaveLevel;
  // Raised when the player wants to restart the level, which costs a life.
  inline static Event<> OnRetryLevel;

  void YesButtonAction();
  void NoButtonAction();
  // Chooses the answer that costs the player nothing.
  void ExitButton() override;

  void WindowHidden(Window& window) override;

 private:
  WindowContext Question() const;
  void RememberLink();

  std::function<void()> pendingAction;  // called once the dialog is hidden
};

}  // namespace qv
