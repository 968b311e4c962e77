#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "platform/base/Hold.h"

namespace qv {

class EnumNames;
class GUIInput;

// Reasons why all buttons are locked.
enum class InputManagerLockContext {
  WindowManagerAnimating,
  BrivoBayMainAnimatingTop,
  CheckingInternet,
  Purchasing,
  MapFlowAction
};
const EnumNames& NamesOf(InputManagerLockContext);

// Locks and unlocks the buttons of all windows. They are locked as long as there is at least one lock
// context. The contexts are a set, so one removal undoes any number of additions of the same context. All
// contexts are removed when the scene's window manager is destroyed.
class InputManager : public PersistentSingleton<InputManager> {
 public:
  enum class InputManagerState { WaitingForInput, InputLocked };

  // An additional condition for a single button.
  class InputRestriction {
   public:
    virtual ~InputRestriction() = default;
    // Returns whether the button's action may run.
    virtual bool CheckRestriction() const = 0;
    void ShowLockedMessage() const;

    std::string lockedMessage;
  };

  static void Describe(ClassDescription& is);

  // Raised after each addition and removal of a lock context.
  Event<InputManagerState> OnStateChanged;

  void WhenCreated() override;

  InputManagerState State() const {
    return lockedContexts.empty() ? InputManagerState::WaitingForInput : InputManagerState::InputLocked;
  }
  const std::vector<InputManagerLockContext>& LockedContexts() const { return lockedContexts; }
  void AddLockContext(InputManagerLockContext context);
  void RemoveLockContext(InputManagerLockContext context);

  // Runs the action of `input`, unless the buttons are locked or one of its restrictions forbids it.
  void RegisterInput(GUIInput& input);
  // Returns whether RegisterInput would run the action now.
  bool IsOpenFor(const GUIInput& input) const;

  // Returns true for the first caller in each frame, so that one press of the back key goes back only one
  // step. Always returns false while backKey is held.
  bool TakeBackKey();
  // While this lock is held, the back key has no effect.
  static inline HoldCounter backKey{"back key"};

 private:
  void WindowManagerStateChanged(bool isReady);
  void CheckContext();

  std::vector<InputManagerLockContext> lockedContexts;
  std::uint64_t backKeyFrame = 0;
};

}  // namespace qv
