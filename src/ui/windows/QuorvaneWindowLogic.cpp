/*
 * Ties the stages of opening and closing a window to its buttons, sounds and events. With
 * enableButtonProtection, the buttons are disabled in WindowPreShow and enabled again in
 * WindowShown; WindowPreHide disables them whatever the flag says. The events are static, so a
 * listener hears from all windows with this logic and has to tell them apart by the id.
 */
#include "ui/windows/QuorvaneWindowLogic.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void QuorvaneWindowLogic::Describe(ClassDescription& is) {
  is.Named("QuorvaneWindowLogic");
  is.Field("enableButtonProtection", &QuorvaneWindowLogic::enableButtonProtection);
  is.Field("noInteractableButtons", &QuorvaneWindowLogic::noInteractableButtons);
  is.Field("appearAudioEvent", &QuorvaneWindowLogic::appearAudioEvent);
  is.Field("disappearAudioEvent", &QuorvaneWindowLogic::disappearAudioEvent);
  is.Field("noEntryAnimation", &QuorvaneWindowLogic::noEntryAnimation);
  is.Method("ExitButton", &QuorvaneWindowLogic::ExitButton);
  is.Method("ShopOpen", &QuorvaneWindowLogic::ShopOpen);
  is.Method("DisableButtons", &QuorvaneWindowLogic::DisableButtons);
  is.Method("EnableButtons", &QuorvaneWindowLogic::EnableButtons);
}

void QuorvaneWindowLogic::WindowPreShow(Window& window, bool) {
  if (enableButtonProtection) DisableButtons();
  OnEnter(window.Id());
}

void QuorvaneWindowLogic::WindowAnimationStarted(Window& window, GUIAnimationContext context) {
  // EntryReturning stays silent. With noEntryAnimation the sound is left to WindowShown, because
  // Window raises no start event when it has no animation to play.
  if (context == GUIAnimationContext::Entry && !noEntryAnimation)
    AudioEventsBroadcaster::SendAudioEvent(appearAudioEvent);
  OnEntryAnimationEnded(window.Id());
}

void QuorvaneWindowLogic::WindowAnimationEnded(Window& window, GUIAnimationContext context) {
  if (context == GUIAnimationContext::Exit) OnExitAnimationEnded(window.Id());
}

void QuorvaneWindowLogic::WindowShown(Window&) {
  if (enableButtonProtection) EnableButtons();
  if (noEntryAnimation) AudioEventsBroadcaster::SendAudioEvent(appearAudioEvent);
}

void QuorvaneWindowLogic::WindowPreHide(Window& window, bool forward) {
  OnExit(window.Id());
  DisableButtons();
  // Only a backward move plays the closing sound; a window that gives way to the next one hides
  // without it.
  if (!forward) AudioEventsBroadcaster::SendAudioEvent(disappearAudioEvent);
}

void QuorvaneWindowLogic::ExitButton() {
  // Without a window there is no id to close, so the call is ignored.
  if (GetWindow()) WindowManager::Instance()->ClosePopup(GetWindow()->Id(), ExecuteWhenReady);
}

void QuorvaneWindowLogic::DisableButtons() {
  if (HasEnded()) return;
  for (Button* button : Object().FindAllInTree<Button>()) button->Rest();
}

void QuorvaneWindowLogic::EnableButtons() {
  for (Button* button : Object().FindAllInTree<Button>()) {
    const bool staysOff =
        std::ranges::any_of(noInteractableButtons, [&](auto& each) { return each == button; });
    // Unlisted buttons are switched on. Listed ones keep their present state: one that is off
    // stays off, and one that the window has enabled itself stays on.
    button->SetInteractable(!staysOff || button->interactable);
  }
}

}  // namespace qv
