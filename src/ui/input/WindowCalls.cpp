/*
 * Exposes window navigation and input locking as methods that can be called by name. Each method
 * only forwards its component's fields to a manager.
 */
#include "ui/input/WindowCalls.h"

#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void BackButton::Describe(ClassDescription& is) {
  is.Named("BackButton");
  is.Field("force", &BackButton::force);
  is.Method("Back", &BackButton::Back);
}

void BackButton::Back() { WindowManager::Instance()->Back(force, ExecuteIfReady); }

void NavigateTo::Describe(ClassDescription& is) {
  is.Named("NavigateTo");
  is.Field("windowId", &NavigateTo::windowId);
  // Buttons and clips refer to this text, so renaming it breaks them.
  is.Method("navigateTo", &NavigateTo::navigateTo);
}

void NavigateTo::navigateTo() {
  WindowManager::Instance()->NavigateTo(windowId, std::nullopt, ExecuteIfReady);
  OnNavigated(*this);
}

void InputLockByAnimatorEvents::Describe(ClassDescription& is) {
  is.Named("InputLockByAnimatorEvents");
  is.Field("lockContext", &InputLockByAnimatorEvents::lockContext);
  // Both methods read lockContext when called. It must not change in between, or the unlock names
  // another context than the lock.
  is.Method("LockInputManager", &InputLockByAnimatorEvents::LockInputManager);
  is.Method("UnlockInputManager", &InputLockByAnimatorEvents::UnlockInputManager);
}

}  // namespace qv
