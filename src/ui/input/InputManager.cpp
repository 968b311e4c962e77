/*
 * Stands between the buttons and their actions. The state isn't stored but follows from
 * lockedContexts: the buttons are open exactly when the list is empty. Window manager events add
 * and remove one of the contexts, and other code can add its own. RegisterInput checks the locks
 * first and then the restrictions of the single button.
 */
#include "ui/input/InputManager.h"

#include "core/log/Debugger.h"
#include "platform/describe/Describe.h"
#include "ui/input/GUIInput.h"
#include "ui/manager/WindowManager.h"

namespace qv {

const EnumNames& NamesOf(InputManagerLockContext) {
  // The names are listed without values, so they have to stay in the order of the enum.
  static const EnumNames names{"WindowManagerAnimating", "BrivoBayMainAnimatingTop", "CheckingInternet",
                               "Purchasing", "MapFlowAction"};
  return names;
}

void InputManager::InputRestriction::ShowLockedMessage() const {
  if (!lockedMessage.empty()) Debugger::LogWarning(lockedMessage);
}

void InputManager::Describe(ClassDescription& is) { is.Named("InputManager"); }

void InputManager::WhenCreated() {
  WindowManager::OnAnyStateChanged.Subscribe(this, &InputManager::WindowManagerStateChanged);
  // This object outlives the scene, so a context left behind by the old scene would keep the
  // buttons locked in the next one.
  WindowManager::OnAnyDestroyed.Subscribe(this, [this] {
    lockedContexts.clear();
    CheckContext();
  });
  // Catches up with a window manager that already exists, since its earlier state changes were
  // missed.
  if (WindowManager::Current()) WindowManagerStateChanged(WindowManager::Current()->IsReady());
}

void InputManager::WindowManagerStateChanged(bool isReady) {
  if (isReady)
    RemoveLockContext(InputManagerLockContext::WindowManagerAnimating);
  else
    AddLockContext(InputManagerLockContext::WindowManagerAnimating);
}

void InputManager::AddLockContext(InputManagerLockContext context) {
  if (std::ranges::count(lockedContexts, context) > 0) {
    Debugger::LogDebug(Format("Lock context: {} was already active.", NameOf(context)));
  } else {
    lockedContexts.push_back(context);
    Debugger::LogDebug("Lock context added: " + NameOf(context));
  }
  // Listeners are told even if the context was already active, so they can receive the same state
  // repeatedly.
  CheckContext();
}

void InputManager::RemoveLockContext(InputManagerLockContext context) {
  if (std::erase(lockedContexts, context))
    Debugger::LogDebug("Lock context removed: " + NameOf(context));
  else
    Debugger::LogInfo(Format("Lock context: {} wasn't active.", NameOf(context)));
  CheckContext();
}

void InputManager::CheckContext() {
  OnStateChanged(State());
  Debugger::LogDebug(lockedContexts.empty() ? "Waiting for input" : "Locked");
}

void InputManager::RegisterInput(GUIInput& input) {
  if (State() == InputManagerState::InputLocked) return Debugger::LogInfo("Input locked");
  Debugger::LogVerbose("Executing input action for: " + input.Object().name);
  bool isAllowed = true;
  // The loop doesn't stop at the first failure, so that each failed restriction can show its
  // message.
  for (const auto& restriction : input.restrictions) {
    if (restriction->CheckRestriction()) continue;
    restriction->ShowLockedMessage();
    isAllowed = false;
  }
  if (isAllowed) input.Action();
}

bool InputManager::IsOpenFor(const GUIInput& input) const {
  return State() == InputManagerState::WaitingForInput &&
         std::ranges::all_of(input.restrictions, [](const auto& own) { return own->CheckRestriction(); });
}

bool InputManager::TakeBackKey() {
  if (backKey.IsHeld()) return false;
  // Stores the current frame and compares the previous value with it. If backKeyFrame is 87 in
  // frame 120, the first caller gets 87 and succeeds, and the second gets 120 and fails.
  return std::exchange(backKeyFrame, GetWorld().clock.frame) != GetWorld().clock.frame;
}

}  // namespace qv
