#pragma once

#include <vector>

namespace qv {

class AbstractBoardPiece;

// The owner of a cell in a level against a rival.
enum class BattleOwner { none, player, enemy };

// A piece that belongs to one of the two sides and can be won by the other.
class IBattlePiece {
 public:
  virtual ~IBattlePiece() = default;
  virtual BattleOwner OwnedBy() const = 0;
};

// A controller for boards on which the player and a rival take turns.
class IBattleTurns {
 public:
  virtual ~IBattleTurns() = default;
  virtual bool IsEnemyTurn() const = 0;
};

// The pieces of the active board, row by row, from the perspective of the side whose turn it is.
struct BattleSides {
  static BattleSides Now();

  std::vector<AbstractBoardPiece*> opponents;
  std::vector<AbstractBoardPiece*> unowned;
};

}  // namespace qv
