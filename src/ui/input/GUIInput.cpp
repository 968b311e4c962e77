/*
 * Turns button clicks and presses of Escape into actions. A click goes through OnClick to
 * InputManager::RegisterInput, which calls Action if no lock or restriction forbids it. Each
 * enabled back button checks for Escape by itself, so several can notice the same press.
 * HandleBackKey finds out whether the press concerns this button, and TakeBackKey then lets only
 * one of them use it.
 */
#include "ui/input/GUIInput.h"

#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debugger.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/touch/Touch.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Passes with no finger or one finger down, and fails from the second finger on, wherever it
// touches the screen.
struct MultitouchRestriction : InputManager::InputRestriction {
  bool CheckRestriction() const override { return World::Current().Get<Touch>().Fingers().size() < 2; }
};

struct PopUpOpenRestriction : InputManager::InputRestriction {
  bool CheckRestriction() const override {
    return !WindowManager::Current() || !WindowManager::Current()->CurrentPopup();
  }
};

bool IsQuitDialog(const Window& window) {
  return window.Id() == WindowId::DialogPopup && window.View() &&
         window.View()->Context() == WindowContext::Dialog_QuitApp;
}

}  // namespace

void GUIInput::Describe(ClassDescription& is) {
  is.Field("isBackButton", &GUIInput::isBackButton);
  is.Field("isPauseButton", &GUIInput::isPauseButton);
}

// Without a Button the component stays inert: the methods below test for null, and EachFrame
// ignores Escape as well.
void GUIInput::WhenCreated() {
  button = Object().Find<Button>();
  if (!button) Debugger::LogError("No button component found on " + Object().name);
}

void GUIInput::WhenEnabled() {
  if (button) button->onClick.Subscribe(this, &GUIInput::OnClick);
}

void GUIInput::WhenDisabled() {
  if (button) button->onClick.Unsubscribe(this, &GUIInput::OnClick);
}

void GUIInput::EachFrame() {
  if (!isBackButton || !GetWorld().Get<Touch>().WasPressed(Touch::ESCAPE)) return;
  WindowManager* manager = WindowManager::Current();
  if (manager && manager->IsReady() && button && button->IsInteractable()) HandleBackKey(*manager);
}

// Each branch calls TakeBackKey last. If it came first, a button that isn't concerned could use up
// the press, and the right button would get nothing in that frame.
void GUIInput::HandleBackKey(WindowManager& manager) {
  InputManager& gate = *InputManager::Instance();
  if (isPauseButton) {
    // If a popup is open over a running level, the popup's own back button takes precedence. A popup without
    // a back button, such as that of a tutorial that waits for a swap, doesn't prevent pausing.
    if (!HasBackButton(manager.CurrentPopup()) && IsTrueForAnyPlace(&IBackKeyPlace::MayPause) &&
        gate.TakeBackKey())
      OnClick();
  } else if (!manager.CurrentPopup() && IsTrueForAnyPlace(&IBackKeyPlace::AsksToQuit)) {
    // The quit dialog is opened and closed directly and not through OnClick, so neither this
    // button's action nor its restrictions play a part. Once the dialog is the current popup, the
    // condition above fails, and the next press reaches the branch that closes it.
    if (gate.TakeBackKey())
      manager.NavigateTo(WindowId::DialogPopup, WindowViewConfiguration::In(WindowContext::Dialog_QuitApp));
  } else if (IsQuitDialog(*manager.TopWindow())) {
    if (gate.TakeBackKey()) manager.ClosePopup(WindowId::DialogPopup, ExecuteIfReady);
  } else if (LiesIn(manager.TopWindow()->Instance()) && gate.TakeBackKey()) {
    OnClick();
  }
}

bool GUIInput::IsTrueForAnyPlace(bool (IBackKeyPlace::*question)() const) const {
  return std::ranges::any_of(GetWorld().FindAll<IBackKeyPlace>(), question);
}

bool GUIInput::HasBackButton(const Window* popup) const {
  const auto closes = [popup](const GUIInput* input) {
    return input->isBackButton && input->LiesIn(popup->Instance());
  };
  // The null test has to come first, because the lambda dereferences popup.
  return popup && std::ranges::any_of(GetWorld().FindAll<GUIInput>(), closes);
}

// Walks up from the button's own object, so a button on the window's root object also counts. A
// null window gives false, because the loop ends before it could compare null.
bool GUIInput::LiesIn(const SceneObject* window) const {
  for (const SceneObject* object = &Object(); object; object = object->Parent())
    if (object == window) return true;
  return false;
}

void InputGlentAction::Describe(ClassDescription& is) {
  is.Extends<GUIInput>();
  is.Named("InputGlentAction");
  is.Field("action", &InputGlentAction::action);
  is.Field("clickAudioEvent", &InputGlentAction::clickAudioEvent);
  is.Field("multiTouchRestriction", &InputGlentAction::multiTouchRestriction);
  is.Field("popUpOpenRestriction", &InputGlentAction::popUpOpenRestriction);
}

// The flags are read only once, so changing them later has no effect. Neither restriction gets a
// lockedMessage, so by default a refused click logs no warning.
void InputGlentAction::WhenStarted() {
  if (multiTouchRestriction) restrictions.push_back(std::make_unique<MultitouchRestriction>());
  if (popUpOpenRestriction) restrictions.push_back(std::make_unique<PopUpOpenRestriction>());
}

void InputGlentAction::Action() {
  Make(action, Object());
  AudioEventsBroadcaster::SendAudioEvent(clickAudioEvent);
}

void InputWindowNavigation::Describe(ClassDescription& is) {
  is.Extends<GUIInput>();
  is.Named("InputWindowNavigation");
  is.Field("windowId", &InputWindowNavigation::windowId);
  is.Field("backButton", &InputWindowNavigation::backButton);
}

// backButton takes precedence over windowId. It is independent of isBackButton, which makes Escape
// act like a click on this button.
void InputWindowNavigation::Action() {
  if (backButton) {
    Debugger::LogVerbose("Input go back.");
    WindowManager::Instance()->Back(false, ExecuteIfReady);
  } else if (windowId != WindowId::None) {
    Debugger::LogVerbose("Navigate to: " + NameOf(windowId));
    WindowManager::Instance()->NavigateTo(windowId, std::nullopt, ExecuteIfReady);
  }
}

}  // namespace qv
