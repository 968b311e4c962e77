/*
 * Keeps the board locked during a tutorial with a cover over each piece's cell, TileLocks on tiles
 * that could move, and a hold on reshuffling. The entry points store the wanted cells in
 * unlockedCells and highlightedCells, then have SwitchTileLayers update the covers and FollowTiles
 * the tiles. FollowTiles also runs every late frame, so tiles that fall or swap into a cell pick
 * up its state. noReshuffle doubles as the flag that the board is locked: without it, covers are
 * switched off and no tile is locked.
 */
#include "tutorials/board/TutorialBoardTilesLayerController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardPiece.h"
#include "core/LevelHolds.h"
#include "effects/boosters/BoardTouch.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/touch/Box.h"
#include "tutorials/board/TaughtMatch.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialEmptyLayer.h"

namespace qv {

namespace {

constexpr int LIFTED_SPRITES_PUSH = 5;
constexpr int LIFTED_OTHERS_PUSH = 20;

// A null tile counts as outside the cells. LiftHighlightedTiles relies on this to drop entries
// whose tile is gone, while LockTilesInLockedCells has to test for null itself.
bool IsInCells(const TutorialCells& cells, const Ref<AbstractTile>& tile) {
  return tile && std::ranges::count(cells, tile->Position(), &TutorialTileLayerInfo::Cell) > 0;
}

// Returns whether the tile can be drawn above the dark overlay. Tiles that the player can't move stay below
// it. They are visible through the overlay's window, together with their cage and their neighbours.
bool MayBeLifted(const AbstractTile& tile) {
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(tile.BoardPiece());
  return tile.isTileUserMoveable && piece && !BoardTouch::CageOver(*piece);
}

}  // namespace

void TutorialTileLayer::Describe(ClassDescription& is) { is.Named("TutorialTileLayer"); }

void TutorialTileLayer::Switch(bool on) const {
  if (auto* collider = Object().Find<Box>()) collider->SetEnabled(on);
}

void TutorialBoardTilesLayerController::Describe(ClassDescription& is) {
  using Layers = TutorialBoardTilesLayerController;
  is.Named("TutorialBoardTilesLayerController");
  is.Field("tileLayerTemplate", &Layers::tileLayerTemplate);
  is.Field("backgroundLayer", &Layers::backgroundLayer);
  is.Field("distanceFromCamera", &Layers::distanceFromCamera);
}

// ---- Locking and unlocking ----

void TutorialBoardTilesLayerController::LockAll(bool applyDarkness, bool forceGeneration) {
  Board* board = Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->ActiveBoard() : nullptr;
  if (!board || !Object().IsActive()) return;

  // Covers sit at the positions of one board's pieces, so a different board needs new ones.
  // forceGeneration rebuilds them even for the same board.
  if (forceGeneration || activeBoard != board) GenerateTileLayers(*board);
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  unlockedCells.clear();
  std::erase_if(highlightedCells, [](const TutorialTileLayerInfo& cell) {
    const TutorialBoardController* tutorials = TutorialBoardController::Current();
    return !tutorials || !tutorials->IsHighlightedTile(cell.row, cell.col);
  });
  SwitchTileLayers();
  FollowTiles();
  // Without darkness the overlay fades out, but the false leaves the booster buttons as they are.
  applyDarkness ? LockBackground(true) : UnlockBackground(false);
}

void TutorialBoardTilesLayerController::UnlockTiles(const TutorialCells& unlockTiles,
                                                    const TutorialCells& highlightTiles) {
  LockAll(true, false);
  // LockAll clears unlockedCells, so the new cells can only be stored after it. It may also have
  // locked the tiles in them; the FollowTiles call in HighlightTiles drops those locks again.
  unlockedCells = unlockTiles;
  SwitchTileLayers();
  HighlightTiles(highlightTiles);
}

void TutorialBoardTilesLayerController::UnlockAllTiles() {
  // The hold has to go first. With it still held, SwitchTileLayers would lock every cover, and
  // FollowTiles could lock the tiles again right after their locks were dropped.
  noReshuffle.Release();
  unlockedCells.clear();
  highlightedCells.clear();
  lockedMoveableBoardTiles.clear();
  SwitchTileLayers();
  FollowTiles();
}

void TutorialBoardTilesLayerController::UnlockAll() {
  UnlockBackground(true);
  UnlockAllTiles();
}

void TutorialBoardTilesLayerController::GenerateTileLayers(Board& board) {
  activeBoard = board;
  tileLayerControllers.clear();
  if (tutorialTileLayersContent) tutorialTileLayersContent->DestroyNow();
  if (!tileLayerTemplate) return;

  tutorialTileLayersContent = GetWorld().NewObject(TILE_LAYERS_CONTENT_NAME, &board.Object());
  const Ref<Camera> camera = Match3Manager::Instance()->gameCamera;
  // A camera at z -10 with the default distance of 10 puts the covers at z 0. Without a camera,
  // the depth is the distance alone.
  const float depth = (camera ? camera->Place().Position().z : 0) + distanceFromCamera;
  for (const AbstractBoardPiece* piece : board.Data().GetAllPiecesInBoard()) {
    TutorialTileLayer& cover = GetWorld().Instantiate(*tileLayerTemplate, tutorialTileLayersContent.Get());
    cover.cell = {piece->BoardPosition().row, piece->BoardPosition().col};
    cover.Object().tag = BoardTouch::COVER_TAG;
    cover.Place().SetPosition({vec2(piece->Place().Position()), depth});
    tileLayerControllers.push_back(cover);
  }
}

void TutorialBoardTilesLayerController::SwitchTileLayers() const {
  for (const Ref<TutorialTileLayer>& cover : tileLayerControllers) {
    if (!cover) continue;
    // With the hold taken and only row 3, column 4 in unlockedCells, the cover of that cell is
    // switched off and all others on. Without the hold, every cover is switched off.
    const bool isLocked = noReshuffle.IsHolding() && std::ranges::count(unlockedCells, cover->cell) == 0;
    isLocked ? cover->Lock() : cover->Unlock();
  }
}

// ---- Highlighting and darkening ----

void TutorialBoardTilesLayerController::HighlightTiles(const TutorialCells& cells) {
  for (const TutorialTileLayerInfo& cell : cells)
    if (PieceOf(cell) && std::ranges::count(highlightedCells, cell) == 0) highlightedCells.push_back(cell);
  LockBackground(true);
  FollowTiles();
}

void TutorialBoardTilesLayerController::DarkenTiles(const TutorialCells& cells) {
  for (const TutorialTileLayerInfo& cell : cells) std::erase(highlightedCells, cell);
  LockBackground(true);
  FollowTiles();
}

void TutorialBoardTilesLayerController::LockBackground(bool affectPowerUps) {
  if (!backgroundLayer) return;
  backgroundLayer->windows = highlightedCells;
  backgroundLayer->Lock(affectPowerUps);
}

// The windows are left alone here, so the openings keep their place while the overlay fades out.
void TutorialBoardTilesLayerController::UnlockBackground(bool affectPowerUps) {
  if (backgroundLayer) backgroundLayer->Unlock(affectPowerUps);
}

// ---- Tiles in the cells ----

void TutorialBoardTilesLayerController::FollowTiles() {
  LiftHighlightedTiles();
  if (noReshuffle.IsHolding() && activeBoard) LockTilesInLockedCells();
}

void TutorialBoardTilesLayerController::LiftHighlightedTiles() {
  // Once the overlay is gone, tiles have to return to their own layer. Their effects would otherwise be drawn
  // behind them.
  const TutorialCells none;
  const TutorialCells& cells = backgroundLayer && !backgroundLayer->IsLocked() ? none : highlightedCells;
  std::erase_if(lifted, [&](LiftedTile& each) {
    if (IsInCells(cells, each.tile)) return false;
    each.layers.ResetLayers();
    each.sortings.ResetGraphicsSortings();
    return true;
  });

  for (const TutorialTileLayerInfo& cell : cells) {
    AbstractTile* tile = TileOf(cell);
    if (!tile || std::ranges::count(lifted, Ref<AbstractTile>(tile), &LiftedTile::tile) > 0) continue;
    // A tile refused here isn't recorded, so the next late frame tries it again, for example once
    // its graphics are loaded or its cage is gone.
    if (!MayBeLifted(*tile) || (tile->Graphics() && !tile->Graphics()->AreGraphicsLoaded())) continue;
    lifted.push_back({tile, TileGraphicsLayerMover(*tile), TileGraphicsSortingMover(*tile)});
    lifted.back().layers.ChangeLayers(LAYER_TUTORIALS);
    lifted.back().sortings.ChangeSortingLayer(SORTING_LAYER_TILEFRONT);
    lifted.back().sortings.PushSortingOrders(LIFTED_SPRITES_PUSH, LIFTED_OTHERS_PUSH);
  }
}

void TutorialBoardTilesLayerController::LockTilesInLockedCells() {
  // Dropping an entry ends its TileLock. This runs before the stability check below, so tiles in
  // newly unlocked cells are freed even while the board is moving.
  std::erase_if(lockedMoveableBoardTiles,
                [this](const LockedTile& each) { return !each.tile || IsInCells(unlockedCells, each.tile); });

  const Match3Manager& engine = *Match3Manager::Instance();
  if (!engine.logic->IsBoardStable() || engine.IsBoardReshuffling() || engine.IsBoardPostShuffleStabilizing())
    return;
  // The list isn't searched for the tile, so a locked tile has to fail the Can test, or it would
  // be added again every frame.
  for (AbstractTile* tile : activeBoard->Data().GetAllTilesInBoard())
    if (tile->Can(TileAbility::BE_MOVED) && !IsInCells(unlockedCells, tile))
      lockedMoveableBoardTiles.push_back({tile, TileLock(*tile, {TileAbility::BE_MOVED}, this)});
}

}  // namespace qv
