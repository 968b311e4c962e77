#pragma once

#include "characters/director/AbstractActionController.h"

// The triggers that count nothing.

namespace qv {

// Lets a character act once, when its board comes into sight. The player waits until it has.
class ActOnShowBoardActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void CancelBookings() override;

 protected:
  void WhenTriggerEnabled() override;
  void HandleOnActionFinished() override { noSwaps.GiveBack(); }
  void HandleOnCharacterDone() override { noSwaps.GiveBack(); }

 private:
  Hold noSwaps;
  bool hasBooked = false;
};

// For a character that acts only when somebody asks it to.
class GenericActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  // Books a turn in the next frame, unless the character has one already.
  Routine DelayedManageAction();
  bool IsDoingAction() const { return isDoingAction; }

  void CancelBookings() override;

 protected:
  void ManageAction() override;
  void HandleOnCharacterDone() override { isDoingAction = false; }

 private:
  bool isDoingAction = false;
};

}  // namespace qv
