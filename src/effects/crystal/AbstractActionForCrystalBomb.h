#pragma once

#include <string_view>

#include "board/goals/GoalData.h"
#include "platform/base/Event.h"
#include "tiles/AssetActionForCrystalBomb.h"

namespace qv {

// A strategy that ranks a crystal bomb's possible targets for one goal. The implementations are in
// levelflow/targets/strategies.
class AbstractActionForCrystalBomb {
 public:
  virtual ~AbstractActionForCrystalBomb() = default;

  // Tells the bomb's effect to target one of these pieces, regardless of the tile that is there when the bomb
  // arrives.
  inline static Event<const std::vector<AbstractBoardPiece*>&, AbstractTile&> OnTargettingPiecesAndNotTiles;

  const AbstractCustomSearchForCrystalBomb* abstractCustomSearchTiles = nullptr;

  virtual CandidateLists GetGoalTargets(const GoalData& condition, AbstractTile& ownerTile) const = 0;
  // Returns targets that suit any goal, in five ranks: cages, tiles that the custom search puts before
  // blockers, blockers, tiles that it puts before normal tiles, and normal tiles.
  CandidateLists GetGenericTargets() const;

  static bool IsValidTarget(const AbstractBoardPiece* piece);
  // ---- Return the piece's tile if it is of this kind and a valid target, otherwise null ----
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
