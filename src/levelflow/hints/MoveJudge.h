#pragma once

#include <unordered_set>
#include <vector>

#include "board/BoardCoord.h"
#include "platform/base/Event.h"

namespace qv {

class AbstractTile;
class AbstractWinCondition;
class BoardData;
class Cage;
struct DestroyTilesPair;
struct PossibleMatch;

// Two neighbours that may change places, and what that is worth.
struct JudgedSwap {
  BoardCoord from;
  BoardCoord to;
  float worth = 0;
};

// Looks at a board like a practised player: which cells would a swap clear, power tiles and all, and how much
// nearer does that bring the goals? It sees one move ahead, and nothing of the tiles to come. Hints show what
// it finds, and the recorded players play by it.
class MoveJudge {
 public:
  // Each character that can be driven away by tiles adds its entry.
  inline static Event<std::vector<const DestroyTilesPair*>&> OnFoesWanted;

  MoveJudge(const BoardData& board, AbstractWinCondition& goals);

  // The swaps of these moves, each once, the best first.
  std::vector<JudgedSwap> Rank(const std::vector<PossibleMatch>& moves) const;
  // The best of them, of which there must be one, with the tiles that match on either side of its swap.
  PossibleMatch BestOf(const std::vector<PossibleMatch>& moves) const;

 private:
  using Cells = std::unordered_set<BoardCoord>;

  void NoteCharacters();
  void NoteSymbols();
  float WorthOf(const JudgedSwap& swap, const std::vector<const PossibleMatch*>& moves) const;
  float WorthOfLinkedCoins(const JudgedSwap& swap) const;
  // Adds the cell, and all that a power tile there would take with it.
  void Clear(BoardCoord cell, Cells& cleared) const;
  void ClearAround(BoardCoord centre, int rows, int columns, Cells& cleared) const;
  float WorthOfClearing(BoardCoord cell) const;
  float WorthOfHitting(const AbstractTile& tile) const;
  bool IsWanted(const AbstractTile& tile) const;
  bool Wins(const Cells& hit, const Cells& places) const;
  float WorthToCargo(BoardCoord cell) const;
  bool HasWantedFloor(BoardCoord cell) const;
  const AbstractTile* TileAt(BoardCoord cell) const;

  const BoardData& board;
  std::vector<const DestroyTilesPair*> wanted;
  std::vector<const DestroyTilesPair*> recipes;  // what sets a helper off, or drives a foe away
  std::vector<Cage*> cages;
  Cells characters;  // where one is hit by a match beside it
  Cells overSymbols;
  std::vector<BoardCoord> targets;  // where a goal waits that will not come to the player
  std::vector<BoardCoord> cargo;    // what must be brought down
  int wantedFloors = 0;
  bool canSeeWin = true;  // the goals ask for nothing but so many tiles and floors
};

}  // namespace qv
