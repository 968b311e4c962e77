#pragma once

#include <vector>

#include "debug/player/SwapOutcome.h"

namespace qv {

class AbstractWinCondition;
class Cage;
struct DestroyTilesPair;

// A swap of two neighbouring tiles and its rating.
struct JudgedSwap {
  BoardCoord from;
  BoardCoord to;
  float worth = 0;
};

// Rates swaps like an experienced player, by how much progress they make towards the goals. It looks only one
// move ahead and ignores new tiles. Used by AutomaticRun and by scripted players.
class MoveJudge {
 public:
  MoveJudge(const BoardData& board, AbstractWinCondition& goals);

  // Returns the swaps for these moves without duplicates, the best first.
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
  // WorthOfCapsules and WorthOfCoins add the tiles that the swap would collect to `collected`.
  float WorthOfCapsules(const SwapOutcome& outcome, Tiles& collected) const;
  float WorthOfCoins(const SwapOutcome& outcome, Tiles& collected) const;
  bool Wins(const SwapOutcome& outcome, const Tiles& collected) const;

  bool IsWanted(const AbstractTile& tile) const;
  bool HasWantedFloor(BoardCoord cell) const;
  const AbstractTile* TileAt(BoardCoord cell) const;

  const BoardData& board;
  std::vector<const DestroyTilesPair*> wanted;
  // Tiles that trigger the action of a helpful character or drive away an enemy.
  std::vector<const DestroyTilesPair*> recipes;
  std::vector<Cage*> cages;
  Cells characters;  // cells next to characters, where a match hits the character
  Cells overSymbols;
  std::vector<BoardCoord> targets;         // cells that a goal needs and that don't move
  std::vector<BoardCoord> crystalTargets;  // the targets, the cells below capsules, and wanted tiles
  std::vector<BoardCoord> capsules;
  std::vector<BoardCoord> coins;
  int coinsToLink = 0;
  bool wantsFloors = false;
  int floorsLeft = 0;     // number of floors to clear before the board is won
  bool canSeeWin = true;  // false if a goal requires anything except tiles and floors
};

}  // namespace qv
