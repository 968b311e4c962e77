#pragma once

#include <vector>

#include "debug/player/SwapOutcome.h"

namespace qv {

class AbstractWinCondition;
class Cage;
struct DestroyTilesPair;

// Two neighbours that may change places, and what that is worth.
struct JudgedSwap {
  BoardCoord from;
  BoardCoord to;
  float worth = 0;
};

// Looks at a board like a practised player: how much nearer does a swap bring the goals? It sees one move
// ahead, and nothing of the tiles to come. The players that play by themselves go by it.
class MoveJudge {
 public:
  MoveJudge(const BoardData& board, AbstractWinCondition& goals);

  // The swaps of these moves, each once, the best first.
  std::vector<JudgedSwap> Rank(const std::vector<PossibleMatch>& moves) const;

 private:
  using Cells = SwapOutcome::Cells;
  using Tiles = std::vector<const AbstractTile*>;

  void NoteGoals(AbstractWinCondition& goals);
  void NoteCharacters();
  void NoteSymbols();
  void NoteTargets();

  float WorthOf(const JudgedSwap& swap, const std::vector<const PossibleMatch*>& moves) const;
  float WorthOfPowerTileFrom(const PossibleMatch& move, const SwapOutcome& outcome) const;
  float WorthOfHitting(BoardCoord cell, const SwapOutcome& outcome) const;
  float WorthOfTile(const AbstractTile& tile) const;
  float WorthOfCagesAndCharacters(const SwapOutcome& outcome) const;
  // These two add what the swap would bring home.
  float WorthOfCapsules(const SwapOutcome& outcome, Tiles& collected) const;
  float WorthOfCoins(const SwapOutcome& outcome, Tiles& collected) const;
  bool Wins(const SwapOutcome& outcome, const Tiles& collected) const;

  bool IsWanted(const AbstractTile& tile) const;
  bool HasWantedFloor(BoardCoord cell) const;
  const AbstractTile* TileAt(BoardCoord cell) const;

  const BoardData& board;
  std::vector<const DestroyTilesPair*> wanted;
  std::vector<const DestroyTilesPair*> recipes;  // what sets a helper off, or drives a foe away
  std::vector<Cage*> cages;
  Cells characters;  // where one is hit by a match beside it
  Cells overSymbols;
  std::vector<BoardCoord> targets;         // where a goal waits that will not come to the player
  std::vector<BoardCoord> crystalTargets;  // these, what lies under capsules, and wanted tiles
  std::vector<BoardCoord> capsules;
  std::vector<BoardCoord> coins;
  int coinsToLink = 0;
  bool wantsFloors = false;
  int floorsLeft = 0;     // to be cleared before the board is won
  bool canSeeWin = true;  // the goals ask for nothing but so many tiles and floors
};

}  // namespace qv
