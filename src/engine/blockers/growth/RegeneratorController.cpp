/*
 * Counts the moves since a grower was last hit and regrows one layer when the board is stable.
 * OnNewMove marks the growth as due, and Resolve carries it out at the next stable board, or at
 * the next move if that comes first. `hitFlag` suppresses a growth that is due and keeps moves
 * from being counted until the board has settled.
 */
#include "engine/blockers/growth/RegeneratorController.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

bool HasGrowerLevel2AsNeighbor(const AbstractTile& tile) {
  return std::ranges::any_of(OrthogonalNeighbors(tile.BoardPiece()), [](const Match3BoardPiece* side) {
    const auto* metal = dynamic_cast<MetalBlockerTile*>(side->Tile());
    return metal && metal->NumLayers() == 2 && !side->IsTileSpawner();
  });
}

}  // namespace

void RegeneratorController::Describe(ClassDescription& is) { is.Named("RegeneratorController"); }

void RegeneratorController::InitComponent() {
  GrowthController::InitComponent();
  growerType = TileTypeAsset::Get().GetTileByName("GrowerRegenerable");
  BlockerTile::OnWasBlockerHit.Subscribe(&listening,
                                         [this](BlockerTile& hit) { HandleOnWasBlockerHit(hit); });
}

void RegeneratorController::HandleOnWasBlockerHit(BlockerTile& blocker) {
  if (blocker.tileType != growerType) return;
  // All groups restart, whatever type they name, because growth here only concerns growerType.
  for (RegenerationGroup& group : regenerationGroups) group.HitGroup();
  // The flag also shows that ForgetHitWhenStable is already running, so several hits start it only
  // once.
  if (!std::exchange(hitFlag, true)) Start(ForgetHitWhenStable());
}

// Clears the flag one frame after the board has become stable, so that subscribers of OnStableBoard can still
// see the hit.
Routine RegeneratorController::ForgetHitWhenStable() {
  do {
    co_await NextFrame();
  } while (!Match3Manager::Instance()->logic->IsBoardStable());
  hitFlag = false;
}

void RegeneratorController::OnNewMove() {
  if (isWaitingToResolve) {
    Resolve();
    // Hits up to now belong to the previous move. The flag makes the next stable board skip its
    // reset, so that hits during the new move stay recorded.
    hadResetOnMove = true;
    ResetLateHits();
  }
  EvaluateRegenerations();
}

void RegeneratorController::HandleOnStableBoard() {
  if (isWaitingToResolve) Resolve();
  if (!std::exchange(hadResetOnMove, false)) ResetLateHits();
}

void RegeneratorController::Resolve() {
  if (!hitFlag) TryRegenerateOne();
  isWaitingToResolve = false;
}

void RegeneratorController::ResetLateHits() {
  for (RegenerationGroup& group : regenerationGroups) group.ResetWasHit();
}

void RegeneratorController::EvaluateRegenerations() {
  for (RegenerationGroup& group : regenerationGroups) {
    group.TurnWithoutImpact();
    // With turnsBeforeRegenerating = 2, the second move without a hit makes growth due. Growing
    // does not reset the count, so the third does too. Several due groups still yield only one
    // layer.
    if (group.EvaluateRegeneration()) isWaitingToResolve = true;
  }
}

void RegeneratorController::TryRegenerateOne() {
  std::vector<BlockerTile*> preferred, others;
  for (AbstractTile* tile : Data().GetAllTilesOfTypeInBoard(growerType)) {
    auto* grower = dynamic_cast<MetalBlockerTile*>(tile);
    if (!grower || grower->NumLayers() >= grower->maxRegenLayers || grower->hasAutoRegen) continue;
    (HasGrowerLevel2AsNeighbor(*grower) ? preferred : others).push_back(grower);
  }
  const std::vector<BlockerTile*>& candidates = preferred.empty() ? others : preferred;
  if (!candidates.empty()) RandomPick(candidates)->RegenTile();
}

}  // namespace qv
