#pragma once

#include "ui/input/InputManager.h"
#include "ui/windows/WindowId.h"

namespace qv {

// Components whose methods are called by name, from buttons and animation clips.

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

  // Raised after each request, whether or not it succeeded. The map locks its input in response.
  inline static Event<NavigateTo&> OnNavigated;

  void navigateTo();

  WindowId windowId = WindowId::None;
};

// Allows an animation clip to lock all buttons while it plays.
class InputLockByAnimatorEvents : public Component {
 public:
  static void Describe(ClassDescription& is);

  void LockInputManager() { InputManager::Instance()->AddLockContext(lockContext); }
  void UnlockInputManager() { InputManager::Instance()->RemoveLockContext(lockContext); }

  InputManagerLockContext lockContext = InputManagerLockContext::BrivoBayMainAnimatingTop;
};

}  // namespace qv
