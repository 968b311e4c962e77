#pragma once

#include <string_view>

#include "board/goals/GoalData.h"
#include "platform/base/Event.h"
#include "tiles/AssetActionForCrystalBomb.h"

namespace qv {

// A strategy: ranks the tiles that a crystal bomb could hit for one goal. The kinds stand with the goals, in
// levelflow/targets/strategies.
class AbstractActionForCrystalBomb {
 public:
  virtual ~AbstractActionForCrystalBomb() = default;

  // The effect of this bomb is to aim at one of these pieces, whatever tile stands there when it arrives.
  inline static Event<const std::vector<AbstractBoardPiece*>&, AbstractTile&> OnTargettingPiecesAndNotTiles;

  const AbstractCustomSearchForCrystalBomb* abstractCustomSearchTiles = nullptr;

  virtual CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const = 0;
  // Five ranks that serve any goal: cages, the custom search's first, blockers, its second, ordinary tiles.
  CandidateLists GetGenericTargets() const;

  static bool IsValidTarget(const AbstractBoardPiece* piece);
  // ---- The piece's tile, if it is such a one and may be aimed at ----
  static AbstractTile* GetBlocker(const AbstractBoardPiece& piece);
  static AbstractTile* GetNormal(const AbstractBoardPiece& piece);
  static AbstractTile* GetTrigger(const AbstractBoardPiece& piece, bool includeCrystalBomb);
  static AbstractTile* GetTileByType(const AbstractBoardPiece& piece, std::string_view typeKey);

 protected:
  static std::vector<AbstractTile*> PowerTiles(bool includeCrystalBombs);

 private:
  static std::vector<AbstractTile*> CageTiles();
};

}  // namespace qv
