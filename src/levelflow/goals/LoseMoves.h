#pragma once

#include "board/goals/AbstractLoseCondition.h"

namespace qv {

class AbstractTile;

// Limits the number of moves. Each move is counted when it ends. If no moves are left, the board is lost once
// it has settled.
class LoseMoves : public AbstractLoseCondition {
 public:
  static void Describe(ClassDescription& is);

  // Raised when the number of remaining moves has been set.
  Event<> OnMoveSetted;

  // True while the rival moves, because this doesn't cost the player a move.
  bool isEnemyTurn = false;

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  bool Check() override { return remainingMoves < 1; }
  bool CountsMoves() const override { return true; }
  int RemainingMoves() const override { return remainingMoves; }
  // Sets the number of remaining moves. Tile swaps are disabled if it is 0.
  void SetRemainingMoves(int count) override;
  // Allows one more swap although no moves are left, because the last move has earned an extra one.
  void AllowOneMoreSwap() { noSwaps.Release(); }
  int StartMoves() const override { return startMoves; }
  void SetStartMoves(int count) override { startMoves = count; }

 private:
  void HandleOnNewMove(AbstractTile&, AbstractTile*);
  void CountMove();
  Routine TestOnceSettled();

  int startMoves = 0;
  int remainingMoves = 0;
  Hold noSwaps;
};

}  // namespace qv
