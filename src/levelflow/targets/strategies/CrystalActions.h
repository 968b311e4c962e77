#pragma once

#include "effects/crystal/AbstractActionForCrystalBomb.h"

// The strategies that data/CrystalBombActions can name for a goal, and its hooks.

namespace qv {

// The goal adds nothing to the generic candidates.
class CrystalActionBasicTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData&, AbstractTile&) const override { return {}; }
};

// The tiles of the entries that are still open.
class CrystalActionWinCollectTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// The tiles of all entries.
class CrystalActionWinDestroyTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// Whatever stands on a floor with layers; the bomb is to aim at those floors.
class CrystalActionIlluminablePieces : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// The tile under the lowest thing that has to be brought down.
class CrystalActionQVWinDropTiles : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;

 private:
  static const AbstractBoardPiece* GetDropPieceNearestToBottom();
  static AbstractTile* GetBottomTileToDropper(const AbstractBoardPiece* drop);
};

// Power tiles, then ordinary ones, on the opponent's pieces if possible; the bomb is to aim at those pieces.
class CrystalActionWinBattleMode : public AbstractActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const override;
};

// The tiles that the level's characters collect.
class CustomRecipeActionForCrystalBomb : public AbstractCustomActionForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CandidateLists GetCustomTargets() const override;
};

// The findings of missions rank just above ordinary tiles.
class CustomSearchForCrystalBombFindMissionTile : public AbstractCustomSearchForCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  AbstractTile* GetTilesBeforeBlockerTiles(const AbstractBoardPiece&) const override { return nullptr; }
  AbstractTile* GetTilesBeforeNormalTiles(const AbstractBoardPiece& piece) const override;
};

void RegisterCrystalActions();

}  // namespace qv
