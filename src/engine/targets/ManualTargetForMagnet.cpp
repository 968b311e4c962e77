/*
 * Offers its tile to each crystal bomb that looks for manual targets, and drops it once a bomb has
 * chosen it for what will be its last hit. Both steps are driven by events of CrystalBombTile, and
 * ownerTile carries the target between them.
 */
#include "engine/targets/ManualTargetForMagnet.h"

#include "board/AbstractBoardPiece.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/CrystalBombTile.h"

namespace qv {

void ManualTargetForMagnet::Describe(ClassDescription& is) {
  is.Named("ManualTargetForMagnet");
  is.Field("UseTileLayer", &ManualTargetForMagnet::UseTileLayer);
}

void ManualTargetForMagnet::WhenCreated() {
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { LoadOwnerTile(); });
  CrystalBombTile::OnCrystalBombSeeksManualTargets.Subscribe(
      this, &ManualTargetForMagnet::HandleOnCrystalBombSeeksManualTargets);
  CrystalBombTile::OnCrystalBombChooseManualTarget.Subscribe(
      this, &ManualTargetForMagnet::HandleOnCrystalBombChooseManualTarget);
}

void ManualTargetForMagnet::LoadOwnerTile() {
  if (!ownerTile) ownerTile = Object().Find<AbstractTile>();
  // A tile on the same object takes precedence over the tile on the piece.
  if (const auto* piece = Object().Find<AbstractBoardPiece>(); piece && !ownerTile) ownerTile = piece->Tile();
}

void ManualTargetForMagnet::HandleOnCrystalBombSeeksManualTargets(CrystalBombTile& bomb) {
  LoadOwnerTile();
  if (!ownerTile || !ownerTile->CanBeTarget() || ownerTile->IsDestroying()) return;
  // A cage's auxiliary tile is not in the grid, so check whether its object is active.
  const bool isInPlay = dynamic_cast<AuxiliarTile*>(ownerTile.Get()) ? ownerTile->Object().IsActive()
                                                                     : ownerTile->Board() == bomb.Board();
  if (isInPlay) bomb.manualTargetsForCryB.push_back(ownerTile.Get());
}

void ManualTargetForMagnet::HandleOnCrystalBombChooseManualTarget(CrystalBombTile&, AbstractTile& tile) {
  // The event reports the choices of all bombs, so other tiles are ignored. Once the target is
  // cleared, the next search calls LoadOwnerTile again.
  if (ownerTile == &tile && !OutlivesAHit()) ownerTile = nullptr;
}

bool ManualTargetForMagnet::OutlivesAHit() const {
  if (UseTileLayer) {
    const auto* blocker = dynamic_cast<BlockerTile*>(ownerTile.Get());
    // The coming hit is still ahead, so two layers keep the target and one does not.
    return blocker && blocker->NumLayers() > 1;
  }
  const auto* handle = dynamic_cast<AuxiliarTile*>(ownerTile.Get());
  return handle && handle->panel && handle->panel->GetLivesLeft() > 1;
}

}  // namespace qv
