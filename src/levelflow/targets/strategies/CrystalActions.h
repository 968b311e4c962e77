#pragma once

#include "effects/crystal/AbstractActionForCrystalBomb.h"

// The strategies that data/CrystalBombActions can assign to a goal, and additional searches for crystal
// bombs.

namespace qv {

// Adds no targets to the generic candidates.
class CrystalActionBasicTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData&, AbstractTile&) const override { return {}; }
};

// Targets the tiles that the goal still needs.
class CrystalActionWinCollectTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// Targets all tiles that the goal lists, even those of which no more are needed.
class CrystalActionWinDestroyTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// Targets the tiles on floors with layers, and makes the bomb aim at these floors.
class CrystalActionIlluminablePieces : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// Targets the tile below the lowest drop tile.
class CrystalActionQVWinDropTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;

 private:
  static const AbstractBoardPiece* GetDropPieceNearestToBottom();
  static AbstractTile* GetBottomTileToDropper(const AbstractBoardPiece* drop);
};

// Targets power tiles, then ordinary tiles, preferably on the opponent's pieces. Makes the bomb aim at these
// pieces.
class CrystalActionWinBattleMode : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// Targets the tiles that the level's characters collect.
class CustomRecipeActionForCrystalBomb : public AbstractCustomActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetCustomTargets() const override;
};

// Ranks mission tiles just above ordinary tiles.
class CustomSearchForCrystalBombFindMissionTile : public AbstractCustomSearchForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  AbstractTile* GetTilesBeforeBlockerTiles(const AbstractBoardPiece&) const override { return nullptr; }
  AbstractTile* GetTilesBeforeNormalTiles(const AbstractBoardPiece& piece) const override;
};

void RegisterCrystalActions();

}  // namespace qv
