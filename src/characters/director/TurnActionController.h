#pragma once

#include "characters/director/AbstractActionController.h"

namespace qv {

// Makes a character act every few moves. Moves made while it acts count towards its next turn.
class TurnActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set by its template ----
  int doActionAfterTurns = 0;
  int waitNturnsBeforeFirstActionInvocation = 0;  // additional moves before the first turn
  int repeatActionInvokeMaxTimes = 0;             // 0 for no limit
  bool desactivatedOnWinGame = true;

  void WhenCreated() override;

  // Sets how many moves count as already made.
  void SetTurnsNumber(int turnsNumber) { countUntilNextMove = doActionAfterTurns - turnsNumber; }
  int CountUntilNextMove() const { return countUntilNextMove; }
  // Whether the character won't take any more turns.
  bool IsDone() const { return isSpent && !HasScheduledTurn(); }

  // Returns the tiles that reduce the character's life.
  std::optional<DestroyTilesPair> GetTilePairIfExists() const override;
  void SetUpCounter(UICounterPanelConfigurator& configurator) const override;
  void ResetCounterData() override;

 protected:
  void ManageAction() override;
  void WhenTriggerEnabled() override;
  void HandleOnActionStarted() override { EnableOnNewMove(); }
  void HandleOnActionFinished() override;

 private:
  void EnableOnNewMove();
  void DisableOnNewMove();
  void StopCountingForGood();
  void HandleOnNewMove();
  void NewMove();
  void ShowTurns() const;
  bool IsDue() const { return countUntilNextMove < 1 && !isSpent && !delayedTurn.IsRunning(); }
  Routine DelayedManageAction(float delay);

  Owner countingMoves;
  RoutineRef delayedTurn;
  int countUntilNextMove = 0;
  int actionsLaunched = 0;
  bool isSpent = false;
};

}  // namespace qv
