/*
 * Changes the tiles in an area of the board by replacing, spawning or destroying them. Each
 * OnEnter starts a routine, unless a stored cell or a pass is lacking for the replace and destroy
 * actions. The routine waits until the area is at rest, edits its pieces one by one and then asks
 * the engine for a stable board. Replacing and spawning share PutInPlaceOfTile, while destroying
 * first hits the tile and then, if that didn't count for the floor, the floor itself.
 */
#include "characters/lists/actions/TileActions.h"

#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "characters/lists/BoardArea.h"
#include "characters/lists/Character.h"
#include "core/log/Debug.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/HintsController.h"
#include "platform/describe/Describe.h"
#include "tiles/AuxiliarTile.h"

namespace qv {

namespace {

// Exceeds the number of layers of any blocker.
constexpr float MAX_HITS = 100;

// Replaces the piece's tile and returns the new one. Returns null and keeps the old tile if the board has no
// such type or if a character occupies the cell.
AbstractTile* PutInPlaceOfTile(Match3BoardPiece& piece, int tileType, int tileColor) {
  AbstractTile* old = piece.Tile();
  if (dynamic_cast<AuxiliarTile*>(old)) return nullptr;
  AbstractTile* made = piece.BoardRenderer()->SpawnSpecificTileAt(piece.BoardPosition(), tileType, tileColor);
  // Remove the old tile only once the new one exists, so that a failed spawn doesn't leave a hole.
  if (made && old) old->RemoveAtOnce();
  return made;
}

}  // namespace

void WavesData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Field("waves", &WavesData::waves);
  is.Field("layersToDestroy", &WavesData::layersToDestroy);
  is.Field("delayBetweenRows", &WavesData::delayBetweenRows);
  is.Field("forceSizeOne", &WavesData::forceSizeOne);
}

// These zeros replace the initial values from the header. With waves at 0, OnEnter of the replace
// and destroy actions finishes without touching a tile, so a pass count has to be set afterwards.
void WavesData::SetReadingDefaults() {
  waves = 0;
  layersToDestroy = delayBetweenRows = 0;
}

// ---- Replacing ----

void ReplaceTilesActionData::Describe(ClassDescription& is) {
  is.Extends<WavesData>();
  is.Named("ReplaceTilesAction");
  is.Needs({"tileType"});
  is.Field("tileType", &ReplaceTilesActionData::tileType);
  is.Field("replaceWithPoints", &ReplaceTilesActionData::replaceWithPoints);
  is.Field("useReplacedColor", &ReplaceTilesActionData::useReplacedColor);
  is.Field("numLayersIfTypeCan", &ReplaceTilesActionData::numLayersIfTypeCan);
}

void ReplaceTilesAction::Describe(ClassDescription& is) { is.Named("ReplaceTilesAction"); }

void ReplaceTilesAction::OnEnter() {
  AbstractAction::OnEnter();
  // Finish here, because DoWaveDestroy reports the end inside its first pass. With no passes it
  // would never do so.
  if (StoredCell() == NO_CELL || data.waves < 1) return RaiseOnFinishAction();
  Debug::Log(Format("REPLACING TILE --> boardPiece: ({}, {})", StoredCell().x, StoredCell().y));
  ReplaceTile(StoredCell(), data.forceSizeOne ? vec2(1, 1) : StoredSize());
}

// The noLoss hold lives as long as the routine, so it also covers the passes that run after the
// action has finished. With 3 waves and a delay of 0.1, the action finishes after 0.1 seconds at
// the earliest, and the last pass comes at least 0.2 seconds later.
Routine ReplaceTilesAction::DoWaveDestroy(vec2 boardPos, vec2 size) {
  const BoardArea area(boardPos, size);
  const Hold noLoss = HoldLoseTest(this);
  for (int wave = 0; wave < data.waves; ++wave) {
    co_await area.UntilFilled();
    // These holds span the delay and the wait for rest. They are released before the tiles are
    // replaced.
    std::vector<Hold> closed = area.Close(this);
    co_await Seconds(data.delayBetweenRows);
    co_await area.UntilAtRest();
    closed.clear();
    area.BreakOneCage();
    for (Match3BoardPiece* piece : area.Pieces()) ReplaceTile(*piece);
    Match3Manager::Instance()->logic->AskForStableBoard();
    // Raised in the first pass alone, so that the action finishes once however many waves follow.
    if (wave == 0) RaiseOnFinishAction();
  }
}

void ReplaceTilesAction::ReplaceTile(Match3BoardPiece& piece) const {
  if (!piece.Tile()) return;
  // Read the colour before PutInPlaceOfTile, which removes the old tile.
  const int color = data.useReplacedColor ? piece.Tile()->tileColor : data.tileType.tileColor;
  Match3Manager::Instance()->hintsController->StopHintTiles();
  AbstractTile* made = PutInPlaceOfTile(piece, data.tileType.tileType, color);
  // Both casts yield null if nothing was placed, so a failed replacement ends here without further
  // changes.
  if (auto* bars = dynamic_cast<MetalGemBlockerTile*>(made)) bars->defaultTileColor = color;
  if (auto* blocker = dynamic_cast<BlockerTile*>(made)) blocker->ForceChangeLayer(data.numLayersIfTypeCan);
}

// ---- Spawning ----

void SpawnTileOnBoardActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("SpawnTileOnBoardAction");
  is.Needs({"tileToSpawn"});
  is.Field("tileToSpawn", &SpawnTileOnBoardActionData::tileToSpawn);
}

void SpawnTileOnBoardAction::Describe(ClassDescription& is) { is.Named("SpawnTileOnBoardAction"); }

void SpawnTileOnBoardAction::OnEnter() {
  AbstractAction::OnEnter();
  Start(SpawnTiles());
}

Routine SpawnTileOnBoardAction::SpawnTiles() {
  // One cell, regardless of the stored size.
  const BoardArea cell(StoredCell(), {1, 1});
  co_await cell.UntilAtRest();
  for (Match3BoardPiece* piece : cell.Pieces()) {
    PutInPlaceOfTile(*piece, data.tileToSpawn.tileType, data.tileToSpawn.tileColor);
    // The new tile may have created a match or removed the last possible move, so let the engine check the
    // board.
    Match3Logic& engine = *Match3Manager::Instance()->logic;
    if (engine.IsPlaying()) engine.AskForStableBoard();
  }
  // Outside the loop, so the action also finishes if the area has no piece or the tile couldn't be
  // placed.
  RaiseOnFinishAction();
}

// ---- Destroying ----

void DestroyTilesActionData::Describe(ClassDescription& is) {
  is.Extends<WavesData>();
  is.Named("DestroyTilesAction");
  is.Field("tileType", &DestroyTilesActionData::tileType);
  is.Field("specificType", &DestroyTilesActionData::specificType);
  is.Field("forceFullDestroy", &DestroyTilesActionData::forceFullDestroy);
  is.Field("updateRender", &DestroyTilesActionData::updateRender);
  is.Field("destroyBoardPiece", &DestroyTilesActionData::destroyBoardPiece);
  is.Field("destroyWithPoints", &DestroyTilesActionData::destroyWithPoints);
  is.Field("offsetPositionX", &DestroyTilesActionData::offsetPositionX);
  is.Field("offsetPositionY", &DestroyTilesActionData::offsetPositionY);
  is.Field("offsetSizeX", &DestroyTilesActionData::offsetSizeX);
  is.Field("offsetSizeY", &DestroyTilesActionData::offsetSizeY);
}

void DestroyTilesAction::Describe(ClassDescription& is) { is.Named("DestroyTilesAction"); }

void DestroyTilesAction::OnEnter() {
  AbstractAction::OnEnter();
  if (StoredCell() == NO_CELL || data.waves < 1) return RaiseOnFinishAction();
  const vec2 size = data.forceSizeOne ? vec2(1, 1) : StoredSize();
  // The offsets also apply to a forced size of one. For cell (4, 5), position offsets of -1 and
  // size offsets of 2, a stored size of 2 by 2 becomes 4 by 4 from (3, 4), and a forced size
  // becomes 3 by 3 from there.
  DestroyTiles(StoredCell() + vec2(data.offsetPositionX, data.offsetPositionY),
               size + vec2(data.offsetSizeX, data.offsetSizeY));
}

// Works like the replacing routine, but neither waits for the area to fill nor closes it during
// the delay.
Routine DestroyTilesAction::DoWaveDestroy(vec2 boardPos, vec2 size) {
  const BoardArea area(boardPos, size);
  const Hold noLoss = HoldLoseTest(this);
  for (int wave = 0; wave < data.waves; ++wave) {
    co_await Seconds(data.delayBetweenRows);
    co_await area.UntilAtRest();
    area.BreakOneCage();
    for (Match3BoardPiece* piece : area.Pieces()) DestroyPieceAndTile(*piece);
    if (data.updateRender) Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
    Match3Manager::Instance()->logic->AskForStableBoard();
    if (wave == 0) RaiseOnFinishAction();
  }
}

// Without specificType, tileType is ignored and any tile matches. Subclasses can override this to
// choose tiles differently.
bool DestroyTilesAction::IsTileType(const AbstractTile& tile) const {
  return !data.specificType || tile.tileType == data.tileType;
}

// The floor is hit if the cell is empty, if its tile is of another type, or if HitTile returns
// false. A normal hit takes one floor layer per pass, for example from 2 to 1, whatever
// layersToDestroy says.
void DestroyTilesAction::DestroyPieceAndTile(Match3BoardPiece& piece) {
  AbstractTile* tile = piece.Tile();
  if (tile && IsTileType(*tile) && HitTile(*tile)) return;
  auto* floor = dynamic_cast<LayeredBoardPiece*>(&piece);
  if (!floor || floor->NumLayers < 1 || !data.destroyBoardPiece) return;
  if (data.forceFullDestroy)
    floor->ForceDestroy();
  else
    floor->ManualSetLayers(floor->NumLayers - 1);
}

bool DestroyTilesAction::HitTile(AbstractTile& tile) {
  Debug::Log("TRYING TO DESTROY TILE AT " + tile.Position().ToString());
  if (!data.destroyWithPoints) {
    // A cell occupied by a character keeps its auxiliary tile. Returning false lets the caller hit
    // the floor in both cases.
    if (!dynamic_cast<AuxiliarTile*>(&tile)) tile.RemoveAtOnce();
    return false;
  }
  // Fractions round up, and the count stays between 0 and MAX_HITS: 0.5 gives 1 hit, 2.2 gives 3,
  // and 250 gives 100. Zero hits leave the tile alone, unless forceFullDestroy overrides the
  // count.
  const auto hits = static_cast<int>(std::ceil(std::clamp(data.layersToDestroy, 0.0f, MAX_HITS)));
  if (!data.forceFullDestroy && hits == 0) return false;
  // Set this before the hits, so that the tile already carries the character's name while it is
  // being destroyed.
  tile.destroyedBy = MyCharacter().characterName;
  if (data.forceFullDestroy)
    tile.ForceTileDestroy();
  else
    for (int hit = 0; hit < hits; ++hit) tile.Destroy();
  return true;
}

}  // namespace qv
