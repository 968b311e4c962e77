#pragma once

#include "platform/object/Component.h"
#include "ui/windows/WindowData.h"

namespace qv {

class Window;

// Defines the behaviour of a window. This component is on the root of the window's template, and is notified
// of everything from the start of showing the window to the end of hiding it.
class WindowLogic : public Component {
 public:
  // Returns null until the window is shown for the first time.
  Window* GetWindow() const { return ownWindow; }

  void Init(Window& window);
  void Terminate();

  // Called once the window has been configured and activated. `forward` is false when navigating back.
  virtual void WindowPreShow(Window&, bool /*forward*/) {}
  virtual void WindowPreHide(Window&, bool /*forward*/) {}
  virtual void WindowAnimationStarted(Window&, GUIAnimationContext) {}
  // Not called for looping animations.
  virtual void WindowAnimationEnded(Window&, GUIAnimationContext) {}
  virtual void WindowShown(Window&) {}
  // The instance is still active at this point.
  virtual void WindowHidden(Window&) {}
  // WindowOnBackground is called when a popup opens on top of this window, WindowOnForeground when it closes.
  virtual void WindowOnForeground(Window&) {}
  virtual void WindowOnBackground(Window&) {}

 private:
  void SubscribeToWindowEvents(Window& window);
  void UnsubscribeToWindowsEvents();

  Window* ownWindow = nullptr;
  std::vector<Subscription> subscriptions;
};

}  // namespace qv
