/*
 * Changes the sorting of a tile's graphics during a swap and undoes it afterwards. The map holds a
 * mover from the first order change until the tile is restored, its switch animation ends or its
 * object is destroyed.
 */
#include "rendering/tiles/SwapOrder.h"

#include "board/AbstractTile.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr int SPRITE_PUSH = 5;
constexpr int OTHER_PUSH = 20;

}  // namespace

void SwapOrder::Describe(ClassDescription& is) { is.Named("SwapOrder"); }

void SwapOrder::WhenCreated() {
  BoardAnimations::OnTileOrderChanged.Subscribe(this, &SwapOrder::HandleOnTileOrderChanged);
  BoardAnimations::OnTileOrderRestored.Subscribe(this, &SwapOrder::Restore);
  AbstractTile::OnTileSwitchAnimEnded.Subscribe(this,
                                                [this](AbstractTile& tile, AbstractTile*) { Restore(tile); });
  AbstractTile::OnAnyTileGameObjDestroyed.Subscribe(this, [this](AbstractTile& tile) { movers.erase(tile); });
}

void SwapOrder::HandleOnTileOrderChanged(AbstractTile& tile, bool isOnTop) {
  // try_emplace keeps a mover that already exists. Resetting it before the new change stops the
  // pushes from adding up if the order changes twice.
  TileGraphicsSortingMover& mover = movers.try_emplace(tile, tile).first->second;
  mover.ResetGraphicsSortings();
  mover.ChangeSortingLayer(isOnTop ? "TileFront" : "Tiles");
  mover.PushSortingOrders(SPRITE_PUSH, OTHER_PUSH);
}

void SwapOrder::Restore(AbstractTile& tile) {
  auto known = movers.find(tile);
  // More than one event can end the same swap. The later one finds no entry and does nothing.
  if (known == movers.end()) return;
  known->second.ResetGraphicsSortings();
  movers.erase(known);
}

}  // namespace qv
