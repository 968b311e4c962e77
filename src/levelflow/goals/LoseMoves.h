#pragma once

#include "board/goals/AbstractLoseCondition.h"

namespace qv {

class AbstractTile;

// The player has so many moves. Each of them is counted off at its end; without any left the board is lost,
// once it has settled.
class LoseMoves : public AbstractLoseCondition {
 public:
  static void Describe(ClassDescription& is);

  // The moves that are left have been set.
  Event<> OnMoveSetted;

  // The opponent moves; that costs the player nothing.
  bool isEnemyTurn = false;

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  bool Check() override { return remainingMoves < 1; }
  bool CountsMoves() const override { return true; }
  int RemainingMoves() const override { return remainingMoves; }
  // Without a move left the player cannot swap tiles.
  void SetRemainingMoves(int count) override;
  // The last move has earned another: the player may swap although none is left.
  void AllowOneMoreSwap() { noSwaps.GiveBack(); }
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
