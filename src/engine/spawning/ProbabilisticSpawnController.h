#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"

namespace qv {

// Chooses the colours of new tiles. Colours that are rare on the board are more likely. During the free fall
// at the end of a level, more colours are added.
class ProbabilisticSpawnController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

  // Returns an index into RuleEntry::genericColors.
  int GetRandomTileColor();
  // NumTilesOfColor counts the ordinary tiles of one colour on the board, TileTotalCount those of all
  // colours.
  int NumTilesOfColor(int color) const;
  int TileTotalCount() const { return static_cast<int>(NormalTiles().size()); }
  // The number of colours in use: the board's own, plus those added during the free fall.
  int MaxFreeFallColors() const;

  float timeToAddNewColorOnFreeFall = 2;

 private:
  void HandleOnFreeFall();
  void HandleOnFreeFallFinished();
  Routine AddColorsOnFreeFall();
  // The relative probability of each colour in use.
  std::vector<float> Weights() const;
  std::vector<AbstractTile*> NormalTiles() const;

  // False while a board is being set up. During this time, all colours are equally likely.
  bool isBoardSetUp = false;
  int currentFreeFallColors = 0;  // number of colours added so far
  RoutineRef freeFall;
};

}  // namespace qv
