/*
 * Connects a window's logic to the window's events. Init subscribes the virtual methods of
 * WindowLogic, and Terminate stops what is still running and ends the subscriptions. Terminate
 * keeps ownWindow, so GetWindow still returns the window afterwards.
 */
#include "ui/windows/WindowLogic.h"

#include "ui/windows/Window.h"

namespace qv {

void WindowLogic::Init(Window& window) {
  ownWindow = &window;
  // Init may run again without Terminate; ending the old subscriptions first prevents double
  // notifications.
  UnsubscribeToWindowsEvents();
  SubscribeToWindowEvents(window);
}

void WindowLogic::Terminate() {
  WindowManagerSettings::StopRoutinesAndInvokes(*this);
  UnsubscribeToWindowsEvents();
}

void WindowLogic::SubscribeToWindowEvents(Window& window) {
  // One event carries both changes of visibility, so this splits it into the two virtual methods.
  const auto tellVisibility = [this](Window& changed, WindowVisibility visibility) {
    visibility == WindowVisibility::Background ? WindowOnBackground(changed) : WindowOnForeground(changed);
  };
  subscriptions = {window.OnPreShowLogic.Subscribe(this, &WindowLogic::WindowPreShow),
                   window.OnPreHideLogic.Subscribe(this, &WindowLogic::WindowPreHide),
                   window.OnAnimationStartLogic.Subscribe(this, &WindowLogic::WindowAnimationStarted),
                   window.OnAnimationEndLogic.Subscribe(this, &WindowLogic::WindowAnimationEnded),
                   window.OnShowLogic.Subscribe(this, &WindowLogic::WindowShown),
                   window.OnHideLogic.Subscribe(this, &WindowLogic::WindowHidden),
                   window.OnVisibilityChangedLogic.Subscribe(this, tellVisibility)};
}

void WindowLogic::UnsubscribeToWindowsEvents() {
  for (Subscription& subscription : subscriptions) subscription.End();
  subscriptions.clear();
}

}  // namespace qv
