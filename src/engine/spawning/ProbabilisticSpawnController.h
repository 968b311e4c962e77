#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"

namespace qv {

// Draws the colours of new tiles: the fewer tiles of a colour there are on the board, the likelier it comes.
// During the free fall at the end of a level, further colours join in.
class ProbabilisticSpawnController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

  // A slot of RuleEntry::genericColors.
  int GetRandomTileColor();
  // How many ordinary tiles of this colour are on the board, and of all colours.
  int NumTilesOfColor(int color) const;
  int TileTotalCount() const { return static_cast<int>(NormalTiles().size()); }
  // How many colours are in play: the board's own, and those that have joined in the free fall.
  int MaxFreeFallColors() const;

  float timeToAddNewColorOnFreeFall = 2;

 private:
  void HandleOnFreeFall();
  void HandleOnFreeFallFinished();
  Routine AddColorsOnFreeFall();
  // How likely each slot is, for all colours in play.
  std::vector<float> Weights() const;
  std::vector<AbstractTile*> NormalTiles() const;

  // While a board is being set up, all colours are alike.
  bool isBoardSetUp = false;
  int currentFreeFallColors = 0;  // those that have joined in
  RoutineRef freeFall;
};

}  // namespace qv
