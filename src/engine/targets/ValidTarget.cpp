/*
 * Accepts a piece only if its tile passes the general target test, rests, and is in no found
 * match.
 */
#include "engine/targets/ValidTarget.h"

#include "board/AbstractBoardPiece.h"
#include "core/collections/ListExtensions.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "tiles/TriggerTile.h"

namespace qv {

bool HasValidTarget(const AbstractBoardPiece* piece) {
  AbstractTile* tile = piece ? piece->Tile() : nullptr;
  if (!TriggerTile::IsValidTarget(tile) || tile->IsMoving()) return false;
  // Without a manager there are no matches to consult, so the tests above decide.
  return !Match3Manager::IsInstanceValid() ||
         !Contains(Match3Manager::Instance()->logic->Finder().AllTiles(), Ref<AbstractTile>(tile));
}

}  // namespace qv
