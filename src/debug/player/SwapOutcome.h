#pragma once

#include <unordered_set>
#include <vector>

#include "board/BoardCoord.h"

namespace qv {

class AbstractTile;
class BoardData;
class Match3BoardPiece;
struct PossibleMatch;

// Predicts the result of a swap, up to the point where new tiles fall. All cells are positions after the two
// tiles have been swapped.
class SwapOutcome {
 public:
  using Cells = std::unordered_set<BoardCoord>;
  // The offsets to the neighbouring cells, in the order of TileMoveDirection.
  static constexpr BoardCoord SIDES[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};

  // `moves` must contain all moves that correspond to the swap, because either tile may form a match. Each
  // crystal flies to the next of crystalTargets.
  SwapOutcome(const BoardData& board, BoardCoord from, BoardCoord to,
              const std::vector<const PossibleMatch*>& moves, const std::vector<BoardCoord>& crystalTargets);

  const AbstractTile* TileAt(BoardCoord cell) const;
  // Returns where the tile that is currently in this cell will be after the swap.
  BoardCoord PlaceOf(BoardCoord cell) const { return cell == from ? to : cell == to ? from : cell; }

  // Returns the cells that are matched or taken by a colour bomb. These also affect the cells beside them.
  const Cells& Matched() const { return matched; }
  // Returns the cells that are covered by the blasts of power tiles, even if nothing is hit there.
  const Cells& Swept() const { return swept; }
  // Returns the cells of all tiles that are hit in any way.
  const Cells& Hit() const { return hit; }
  // Whether the swap destroys the tile in this cell.
  bool IsDestroyed(BoardCoord cell) const;
  // Returns the piece where the tile in this cell comes to rest.
  const Match3BoardPiece* LandingOf(BoardCoord cell) const;

 private:
  void Match(const std::vector<const PossibleMatch*>& moves);
  void SetOffColorBomb(BoardCoord bomb, BoardCoord other);
  void SetOffPair();
  void HitBesideMatches();
  bool CanBeHit(BoardCoord cell) const;
  // Hits the tile, and triggers it if it is a power tile.
  void Strike(BoardCoord cell);
  void SetOff(int powerTile, BoardCoord cell);
  void Sweep(BoardCoord centre, int rows, int columns);
  // Sends a crystal to the next target, where it triggers the power tile that it carries.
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
