#pragma once

#include <array>
#include <optional>

#include "board/Match3BoardPiece.h"
#include "engine/moves/PossibleMatch.h"

namespace qv {

// Finds one kind of possible move. Content lists the finder classes that a level uses.
class AbstractPossibleMatchFinder {
 public:
  virtual ~AbstractPossibleMatchFinder() = default;

  // Adds every move of this kind for the tile on this piece.
  virtual void FindPossibleMatches(const Match3BoardPiece& piece,
                                   std::vector<PossibleMatch>& possibleMatches) const = 0;

  // ---- For the whole active board ----

  // Returns the pieces to check, row by row.
  static std::vector<const Match3BoardPiece*> PiecesWithTile();
  std::vector<PossibleMatch> GetPossibleMatches() const;
  bool IsThereFirstPossibleMatch() const;
  // The first function returns a random move of the first piece that has one, the second a random move of a
  // random piece. Both functions use the random generator World::looks, so that hints do not affect the
  // course of the game.
  std::optional<PossibleMatch> FindFirstPossibleMatch() const;
  std::optional<PossibleMatch> FindOneRandomPossibleMatch() const;

 protected:
  static constexpr std::array DIRECTIONS{TileMoveDirection::Top, TileMoveDirection::Right,
                                         TileMoveDirection::Bottom, TileMoveDirection::Left};

  // Returns the piece to which a move in this direction leads, or null.
  static Match3BoardPiece* NeighborOf(const Match3BoardPiece& piece, TileMoveDirection direction) {
    // The first of Neighbors is at the top, and the first TileMoveDirection is left. Both continue clockwise,
    // but only Neighbors includes the diagonals.
    return piece.Neighbors()[(static_cast<std::size_t>(direction) * 2 + 6) % 8].Get();
  }

 private:
  std::vector<PossibleMatch> MovesOfFirstPiece() const;
};

}  // namespace qv
