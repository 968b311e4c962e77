#pragma once

#include "ui/input/InputManager.h"
#include "ui/windows/WindowId.h"

namespace qv {

// Small components whose methods buttons and clips call by name.

class BackButton : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Back();

  bool force = false;
};

// Opens a window from the map.
class NavigateTo : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Whatever came of the request; the map locks its input on this.
  inline static Event<NavigateTo&> OnNavigated;

  void navigateTo();

  WindowId windowId = WindowId::None;
};

// Lets a clip shut the gate of the buttons while it plays.
class InputLockByAnimatorEvents : public Component {
 public:
  static void Describe(ClassDescription& is);

  void LockInputManager() { InputManager::Instance()->AddLockContext(lockContext); }
  void UnlockInputManager() { InputManager::Instance()->RemoveLockContext(lockContext); }

  InputManagerLockContext lockContext = InputManagerLockContext::BrivoBayMainAnimatingTop;
};

}  // namespace qv
