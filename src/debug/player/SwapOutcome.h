#pragma once

#include <unordered_set>
#include <vector>

#include "board/BoardCoord.h"

namespace qv {

class AbstractTile;
class BoardData;
class Match3BoardPiece;
struct PossibleMatch;

// What a swap would do to a board, before anything new comes down. All cells are meant as they are once the
// two tiles have changed places.
class SwapOutcome {
 public:
  using Cells = std::unordered_set<BoardCoord>;
  // From a cell to those beside it, in the order of TileMoveDirection.
  static constexpr BoardCoord SIDES[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};

  // These are all the moves that the swap makes: either tile may find a match. Each crystal takes the next of
  // its targets.
  SwapOutcome(const BoardData& board, BoardCoord from, BoardCoord to,
              const std::vector<const PossibleMatch*>& moves, const std::vector<BoardCoord>& crystalTargets);

  const AbstractTile* TileAt(BoardCoord cell) const;
  // Where a tile of the board as it is will be.
  BoardCoord PlaceOf(BoardCoord cell) const { return cell == from ? to : cell == to ? from : cell; }

  // Matched, or taken by a colour bomb: all that lies beside these feels it.
  const Cells& Matched() const { return matched; }
  // Where a power tile's blast passes, whether it hits anything there or not.
  const Cells& Swept() const { return swept; }
  // Every tile that takes a hit, whoever deals it.
  const Cells& Hit() const { return hit; }
  // Whether this hit is the last for the tile of the cell.
  bool IsDestroyed(BoardCoord cell) const;
  // Where the tile of this cell comes to rest.
  const Match3BoardPiece* LandingOf(BoardCoord cell) const;

 private:
  void Match(const std::vector<const PossibleMatch*>& moves);
  void SetOffColorBomb(BoardCoord bomb, BoardCoord other);
  void SetOffPair();
  void HitBesideMatches();
  bool CanBeHit(BoardCoord cell) const;
  // Hits the tile, and sets it off if it is a power tile.
  void Strike(BoardCoord cell);
  void SetOff(int powerTile, BoardCoord cell);
  void Sweep(BoardCoord centre, int rows, int columns);
  // A crystal flies to the next target, and sets off what it carries there.
  void SendCrystal(int carried);
  bool LeavesRoom(BoardCoord cell) const;

  const BoardData& board;
  BoardCoord from;
  BoardCoord to;
  const std::vector<BoardCoord>& crystalTargets;
  Cells matched;
  Cells swept;
  Cells hit;
  Cells newPowerTiles;
};

}  // namespace qv
