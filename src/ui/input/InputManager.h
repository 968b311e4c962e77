#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "platform/base/Hold.h"

namespace qv {

class EnumNames;
class GUIInput;

// Why no button acts.
enum class InputManagerLockContext {
  WindowManagerAnimating,
  BrivoBayMainAnimatingTop,
  CheckingInternet,
  Purchasing,
  MapFlowAction
};
const EnumNames& NamesOf(InputManagerLockContext);

// The gate that every button of a window passes. It is shut while any context is held; the contexts are a
// set, so one removal undoes any number of additions. They end with the scene's windows.
class InputManager : public PersistentSingleton<InputManager> {
 public:
  enum class InputManagerState { WaitingForInput, InputLocked };

  // A condition of one button's own.
  class InputRestriction {
   public:
    virtual ~InputRestriction() = default;
    // Whether the button may act.
    virtual bool CheckRestriction() const = 0;
    void ShowLockedMessage() const;

    std::string lockedMessage;
  };

  static void Describe(ClassDescription& is);

  // After every addition and removal.
  Event<InputManagerState> OnStateChanged;

  void WhenCreated() override;

  InputManagerState State() const {
    return lockedContexts.empty() ? InputManagerState::WaitingForInput : InputManagerState::InputLocked;
  }
  const std::vector<InputManagerLockContext>& LockedContexts() const { return lockedContexts; }
  void AddLockContext(InputManagerLockContext context);
  void RemoveLockContext(InputManagerLockContext context);

  // Lets the input act, unless the gate or one of its restrictions forbids it.
  void RegisterInput(GUIInput& input);
  // Whether it would act now.
  bool IsOpenFor(const GUIInput& input) const;

  // True for the first who asks in a frame: one press of the key goes back one step.
  bool TakeBackKey();
  // While it is held, nobody gets the key.
  static inline HoldCounter backKey{"back key"};

 private:
  void WindowManagerStateChanged(bool isReady);
  void CheckContext();

  std::vector<InputManagerLockContext> lockedContexts;
  std::uint64_t backKeyFrame = 0;
};

}  // namespace qv
