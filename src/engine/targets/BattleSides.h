#pragma once

#include <vector>

namespace qv {

class AbstractBoardPiece;

// Whose a cell is in a level against a rival.
enum class BattleOwner { none, player, enemy };

// A piece that can be won from the other side.
class IBattlePiece {
 public:
  virtual ~IBattlePiece() = default;
  virtual BattleOwner OwnedBy() const = 0;
};

// The controller of a board on which the player and a rival take turns.
class IBattleTurns {
 public:
  virtual ~IBattleTurns() = default;
  virtual bool IsEnemyTurn() const = 0;
};

// The pieces of the board that is played, row by row, as the side sees them whose turn it is.
struct BattleSides {
  static BattleSides Now();

  std::vector<AbstractBoardPiece*> opponents;
  std::vector<AbstractBoardPiece*> unowned;
};

}  // namespace qv
