#pragma once

#include <array>
#include <optional>

#include "board/Match3BoardPiece.h"
#include "engine/moves/PossibleMatch.h"

namespace qv {

// Sees one kind of move. Content names the classes that a level uses.
class AbstractPossibleMatchFinder {
 public:
  virtual ~AbstractPossibleMatchFinder() = default;

  // Adds every such move of the tile on this piece.
  virtual void FindPossibleMatches(const Match3BoardPiece& piece,
                                   std::vector<PossibleMatch>& possibleMatches) const = 0;

  // ---- On the whole board that is played ----

  // The pieces that are asked, row by row.
  static std::vector<const Match3BoardPiece*> PiecesWithTile();
  std::vector<PossibleMatch> GetPossibleMatches() const;
  bool IsThereFirstPossibleMatch() const;
  // Any move of the first piece that has one, and any move of any piece. Neither changes the game's luck.
  std::optional<PossibleMatch> FindFirstPossibleMatch() const;
  std::optional<PossibleMatch> FindOneRandomPossibleMatch() const;

 protected:
  static constexpr std::array DIRECTIONS{TileMoveDirection::Top, TileMoveDirection::Right,
                                         TileMoveDirection::Bottom, TileMoveDirection::Left};

  // The piece that a move in this direction leads to, or null.
  static Match3BoardPiece* NeighborOf(const Match3BoardPiece& piece, TileMoveDirection direction) {
    // The neighbours go around the piece from its top, the directions from its left.
    return piece.Neighbors()[(static_cast<std::size_t>(direction) * 2 + 6) % 8].Get();
  }

 private:
  std::vector<PossibleMatch> MovesOfFirstPiece() const;
};

}  // namespace qv
