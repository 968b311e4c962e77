/*
 * Keeps one gem inside a blocker and puts it on the board when the last layer is gone. DelayedInit
 * spawns the gem two frames after InitComponent, unless ForceInnerTileToCage has supplied one by
 * then. Both ways go through Cage, which gives the cage the gem's colour so that it can be
 * matched. The methods share `trapped`, which tells them whether there is a gem yet.
 */
#include "engine/blockers/MetalGemBlockerTile.h"

#include "board/AbstractBoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "core/log/Debug.h"
#include "engine/blockers/GemColors.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

void MetalGemBlockerTile::Describe(ClassDescription& is) {
  is.Extends<BlockerTile>();
  is.Named("MetalGemBlockerTile");
  is.Field("cagedTile", &MetalGemBlockerTile::cagedTile);
  is.Field("defaultTileColor", &MetalGemBlockerTile::defaultTileColor);
  is.Field("usesLevelEditorLogic", &MetalGemBlockerTile::usesLevelEditorLogic);
  is.Field("hasInnerTileData", &MetalGemBlockerTile::hasInnerTileData);
  is.Field("spawnData", &MetalGemBlockerTile::spawnData);
}

int MetalGemBlockerTile::GetFinalTileType() const {
  return trapped.Get() ? trapped.Get()->tileType : tileType;
}

// The mode of the asking cage decides which field counts, not the mode of this one.
bool MetalGemBlockerTile::HasFixedGem(const MetalGemBlockerTile& asking) const {
  return asking.usesLevelEditorLogic ? hasInnerTileData : static_cast<bool>(cagedTile);
}

// ---- Creating the gem ----

void MetalGemBlockerTile::InitComponent() {
  BlockerTile::InitComponent();
  // A cage without a gem has no colour and cannot be matched.
  if (!trapped.Get()) tileColor = 0;
  Start(DelayedInit());
}

Routine MetalGemBlockerTile::DelayedInit() {
  // The wait gives the cage's creator time to supply a gem or change the settings.
  // BreakMatchWithCare, for example, sets defaultTileColor after the cage has been created.
  co_await NextFrame();
  co_await NextFrame();
  if (trapped.Get() || IsDestroying()) co_return;
  SpawnTrappedTile();
  MatchesUndoerForCage(*this);
}

void MetalGemBlockerTile::SpawnTrappedTile() {
  Match3BoardRenderer& builder = *Object().FindInParents<Match3BoardRenderer>();
  const auto [type, color] = ChooseGem(builder.maximumNumBoardColors);
  if (AbstractTile* gem = builder.SpawnSpecificTile(type, color)) Cage(*gem);
}

TileSpawnData MetalGemBlockerTile::ChooseGem(int colors) const {
  if (usesLevelEditorLogic && hasInnerTileData) return spawnData;
  if (usesLevelEditorLogic) return {TileKind::NORMAL, GetWorld().random.Range(1, colors + 1)};
  const auto* kind = cagedTile ? cagedTile->Find<AbstractTile>() : nullptr;
  // A defaultTileColor of 3 is used as it is. At 0 a colour is drawn, unless the template's tile
  // cannot have one, in which case 0 remains.
  const bool needsColor = defaultTileColor == 0 && (!kind || kind->canHaveColor);
  return {kind ? kind->tileType : TileKind::NORMAL,
          needsColor ? InnerGemRandomColor(*this, colors) : defaultTileColor};
}

void MetalGemBlockerTile::ForceInnerTileToCage(AbstractTile& tile) {
  if (trapped.Get()) return Debug::Log("ForceInnerTileToCage was called in the wrong moment", Object().name);
  // The piece may already hold a different tile, which must not be removed.
  if (tile.BoardPiece() && tile.BoardPiece()->Tile() == &tile) tile.BoardPiece()->RemoveTile();
  tile.SetBoardPiece(nullptr);
  Cage(tile);
}

void MetalGemBlockerTile::Cage(AbstractTile& gem) {
  trapped.MakeImmune(gem, *this);
  tileColor = gem.tileColor;
}

// ---- Freeing the gem ----

void MetalGemBlockerTile::TileDestroy(DestroyOptions options) {
  if (NumLayers() < 1) {
    // The gem is freed before the base class finishes the cage, because attaching it to the board
    // needs the cage.
    FreeGem();
    OnMetalGemBlockerTileDestroyed(*this);
  }
  BlockerTile::TileDestroy(options);
}

void MetalGemBlockerTile::TileForcedDestroy(DestroyOptions options) {
  BlockerTile::TileForcedDestroy(options);
  if (AbstractTile* gem = trapped.Get()) gem->ForceTileDestroy(options);
}

void MetalGemBlockerTile::FreeGem() {
  // A cage that breaks before DelayedInit has run has no gem yet, so it is spawned now.
  if (!trapped.Get()) SpawnTrappedTile();
  AbstractTile* gem = trapped.BecomeNonImmuneAndAttachToBoard(*this);
  if (!gem) return;
  // Gravity is switched off until the piece lets tiles fall. A gem that had no gravity before
  // doesn't gain any.
  if (std::exchange(gem->affectsGravity, false)) gem->ReactivateGravityWhenPieceAllowesTilesFalling();
  RequestMatchSearch();
}

}  // namespace qv
