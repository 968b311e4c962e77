/*
 * Counts a blocker's layers down when it is hit and up again after enough moves without a hit.
 * Hits come from TileDestroy or from matches next to the blocker, and both ways lead to
 * HittingTile, which calls TileDestroy once more when no layer is left. Each new move starts
 * CallRegenTileDelayed, which lets the board settle before BaseCheckForRegen looks at wasHit, so
 * that hits caused by the move itself are included.
 */
#include "engine/blockers/BlockerTile.h"

#include <algorithm>

#include "board/ITileGraphics.h"
#include "board/Match3BoardPiece.h"
#include "core/LevelHolds.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/flow/Match3Logic.h"
#include "engine/matching/NeighbourMatchesListener.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void BlockerTile::Describe(ClassDescription& is) {
  is.Extends<SpecialTile>();
  is.Field("NumLayers", &BlockerTile::tileLayers);
  is.Field("hasColateralHits", &BlockerTile::hasColateralHits);
  is.Field("canRegen", &BlockerTile::canRegen);
  is.Field("canStopRegen", &BlockerTile::canStopRegen);
  is.Field("hasAutoRegen", &BlockerTile::hasAutoRegen);
  is.Field("turnsToRegen", &BlockerTile::turnsToRegen);
  is.Field("finishRegenAt", &BlockerTile::finishRegenAt);
  is.Field("maxRegenLayers", &BlockerTile::maxRegenLayers);
}

void MetalBlockerTile::Describe(ClassDescription& is) {
  is.Extends<BlockerTile>();
  is.Named("MetalBlockerTile");
}

// ---- Lifecycle ----

void BlockerTile::InitComponent() {
  SpecialTile::InitComponent();
  turnsWithoutHits = 0;
}

void BlockerTile::WhenStarted() {
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(this, [this] { skipsNextMove = true; });
  BoardAnimations::OnUserTilesSwitchBad.Subscribe(
      this, [this](AbstractTile&, AbstractTile*) { skipsNextMove = true; });
  Match3TurnDirector::OnNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) {
    if (MayRunRoutines()) Start(CallRegenTileDelayed());
  });
}

void BlockerTile::InitAfterAttachedToBoard() {
  SpecialTile::InitAfterAttachedToBoard();
  // Subscribes once, even if the tile is attached to a board again, because a second subscription
  // would cost two layers per match. Without a listener the flag stays false, so a later call can
  // still subscribe.
  if (!neighboursListener || std::exchange(isListening, true)) return;
  neighboursListener->OnNeighborTileMatched.Subscribe(
      this, [this](auto&, auto*, AbstractTile& neighbour) { HandleOnNeighborTileMatched(neighbour); });
  neighboursListener->OnNeighborTileForcesEventLaunch.Subscribe(
      this, [this](auto&, auto*, AbstractTile&) { TakeColateralHit(); });
}

void BlockerTile::ForceChangeLayer(int layers) {
  tileLayers = layers;
  if (blockerRenderer) blockerRenderer->SilentChangeOfLayers(layers);
}

void BlockerTile::RequestMatchSearch() {
  if (Match3Manager::IsInstanceValid() && Match3Manager::Instance()->logic)
    Match3Manager::Instance()->logic->AskForStableBoard();
}

// ---- Being hit ----

bool BlockerTile::BreakGem(bool) {
  if (Graphics()) Graphics()->SpawnHitByTriggerRenderer();
  return true;
}

// Runs twice for the last layer: the first call takes the count from 1 to 0 through HittingTile,
// which calls this virtual method again to finish the tile. A derived class can therefore
// recognise the end by a count below 1.
void BlockerTile::TileDestroy(DestroyOptions options) {
  if (tileLayers > 0)
    HittingTile();
  else
    FinishTileDestroy(options);
}

void BlockerTile::TileForcedDestroy(DestroyOptions options) {
  // The number of hits is fixed before the loop, because each hit changes tileLayers. A blocker
  // with no layers left still gets one call.
  for (int hits = std::max(1, tileLayers); hits > 0 && !IsGone(); --hits) TileDestroy(options);
  FinishTileDestroy(options);  // for classes whose TileDestroy does not remove layers
}

void BlockerTile::HittingTile() {
  wasHit = true;
  --tileLayers;
  cantBeTarget = false;
  if (blockerRenderer) blockerRenderer->HitBlocker();
  if (tileLayers < 1) {
    // The last layer always awards the blocker's points and plays its sound, regardless of what hit it.
    TileDestroy({});
  } else {
    // Clear the match that hit the blocker, because the blocker stays on the board.
    SetIsMatched(false);
    ResetMatchCountDirections();
    matchedWithTiles.clear();
  }
  OnWasBlockerHit(*this);
}

// Matched blockers do not wear each other down this way, because neighbours of the blocker family
// are ignored. The event that forces a launch skips these tests and goes straight to
// TakeColateralHit.
void BlockerTile::HandleOnNeighborTileMatched(const AbstractTile& neighbour) {
  if (neighbour.IsMatched() && neighbour.matchedWithTiles.size() >= 3 &&
      TileTypeAsset::Get().GetTileFamily(neighbour.tileType) != TileTypeAsset::FAMILY_BLOCKER)
    TakeColateralHit();
}

void BlockerTile::TakeColateralHit() {
  // HittingTile checks nothing itself. Without these conditions, a blocker that is already being
  // destroyed could drop below zero layers.
  if (hasColateralHits && Can(TileAbility::BE_DESTROYED) && !IsDestroying()) HittingTile();
}

void BlockerTile::TryToColateralHitBlockers(const AbstractBoardPiece* piece, const AbstractTile* target,
                                            const std::string& cause) {
  if (dynamic_cast<const BlockerTile*>(target)) return;
  for (const Match3BoardPiece* side : OrthogonalNeighbors(piece)) {
    auto* blocker = dynamic_cast<BlockerTile*>(side->Tile());
    if (!blocker || !blocker->hasColateralHits) continue;
    // Set before Destroy, so that code that runs during the destruction can already read the
    // cause.
    blocker->destroyedBy = cause;
    blocker->Destroy();
  }
}

// ---- Growing back ----

// Waits until nothing holds LevelHolds::unstableBoard, because effects of the move may hit the blocker long
// after the move has begun.
Routine BlockerTile::CallRegenTileDelayed() {
  co_await NextFrame();
  co_await EndOfFrame();
  while (LevelHolds::unstableBoard.IsHeld()) co_await NextFrame();
  // The check must come first, because it also counts the move. With the operands swapped,
  // blockers without hasAutoRegen would never count their moves.
  if (BaseCheckForRegen() && hasAutoRegen) RegenTile();
}

// With turnsToRegen at 3 and no hits, the counted moves give 1, then 2 with the warning, then 3,
// which returns true if the layers permit. A skipped move leaves wasHit as it is, so a hit during
// that move resets the count at the next one.
bool BlockerTile::BaseCheckForRegen() {
  if (std::exchange(skipsNextMove, false)) return false;
  turnsWithoutHits = wasHit ? 0 : turnsWithoutHits + 1;
  if (canRegen && turnsWithoutHits >= turnsToRegen) return !canStopRegen || finishRegenAt < tileLayers;
  if (canRegen && turnsWithoutHits + 1 >= turnsToRegen && blockerRenderer)
    blockerRenderer->OneTurnFromRegenerating();
  wasHit = false;
  return false;
}

// With maxRegenLayers 3, finishRegenAt 1 and canStopRegen set, 2 layers can grow to 4, but 1 layer
// stays 1. Without canStopRegen the limit is 3. The sum is formed as long long so that large
// settings cannot overflow.
bool BlockerTile::CanRegrowLayer() const {
  const int rocks = canStopRegen ? finishRegenAt : 0;
  return canRegen && !IsDestroying() && tileLayers > finishRegenAt &&
         tileLayers < static_cast<long long>(maxRegenLayers) + rocks;
}

void BlockerTile::RegenTile() {
  if (!CanRegrowLayer()) return;
  ++tileLayers;
  turnsWithoutHits = 0;
  OnHasBlockerRegenerated(*this);
  if (blockerRenderer) blockerRenderer->RegenBlocker();
}

}  // namespace qv
