#pragma once

#include "characters/director/AbstractActionController.h"

// Triggers that don't count anything.

namespace qv {

// Makes a character act once, when its board is shown. The player can't swap tiles until the action is over.
class ActOnShowBoardActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void CancelScheduledTurns() override;

 protected:
  void WhenTriggerEnabled() override;
  void HandleOnActionFinished() override { noSwaps.Release(); }
  void HandleOnCharacterDone() override { noSwaps.Release(); }

 private:
  Hold noSwaps;
  bool hasScheduledTurn = false;
};

// For characters that only act when other code asks them to.
class GenericActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  // Schedules a turn in the next frame, unless the character already has one.
  Routine DelayedManageAction();
  bool IsDoingAction() const { return isDoingAction; }

  void CancelScheduledTurns() override;

 protected:
  void ManageAction() override;
  void HandleOnCharacterDone() override { isDoingAction = false; }

 private:
  bool isDoingAction = false;
};

}  // namespace qv
