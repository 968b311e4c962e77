#pragma once

#include "platform/object/Component.h"
#include "ui/windows/WindowData.h"

namespace qv {

class Window;

// What a window does: a component on the root of its template that hears of the window's life, from the
// beginning of each show to the end of the next hide.
class WindowLogic : public Component {
 public:
  // Null before its first show.
  Window* GetWindow() const { return ownWindow; }

  void Init(Window& window);
  void Terminate();

  // It has been configured and is active; forward is false on the way back.
  virtual void WindowPreShow(Window&, bool /*forward*/) {}
  virtual void WindowPreHide(Window&, bool /*forward*/) {}
  virtual void WindowAnimationStarted(Window&, GUIAnimationContext) {}
  // A loop never ends.
  virtual void WindowAnimationEnded(Window&, GUIAnimationContext) {}
  virtual void WindowShown(Window&) {}
  // The instance is still active.
  virtual void WindowHidden(Window&) {}
  // The popup over it has closed, or one has opened over it.
  virtual void WindowOnForeground(Window&) {}
  virtual void WindowOnBackground(Window&) {}

 private:
  void SubscribeToWindowEvents(Window& window);
  void UnsubscribeToWindowsEvents();

  Window* ownWindow = nullptr;
  std::vector<Subscription> subscriptions;
};

}  // namespace qv
