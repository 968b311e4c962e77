/*
 * Feeds waiting tiles into the piece on the same object, at most one per frame. InitProcess starts
 * a routine that runs until spawnQueue is empty, so tiles queued in the meantime are released too,
 * while later ones need another call.
 */
#include "engine/spawning/SpawnerQueue.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "engine/gravity/FallRules.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/describe/Describe.h"

namespace qv {

void SpawnerQueue::Describe(ClassDescription& is) { is.Named("SpawnerQueue"); }

void SpawnerQueue::WhenCreated() { boardPiece = Object().Find<Match3BoardPiece>(); }

void SpawnerQueue::InitProcess(float timeToDelaySpawn) {
  if (!process.IsRunning()) process = Start(ReleaseTiles(timeToDelaySpawn));
}

Routine SpawnerQueue::ReleaseTiles(float delay) {
  co_await Seconds(delay);
  while (!spawnQueue.empty()) {
    // A blocked or full piece only delays the queue, as this is tested again in the next frame.
    const bool hasRoom = !boardPiece->IsBlocked() && FallRules::HasRoom(*boardPiece);
    if (hasRoom) {
      const Ref<AbstractTile> next = spawnQueue.back();
      // Removed before Release raises its event, so listeners that call IsQueueFull no longer find
      // this tile counted.
      spawnQueue.pop_back();
      if (next) Release(*next);
    }
    co_await NextFrame();
  }
}

bool SpawnerQueue::IsSpawningTile() const {
  // `released` is not cleared after the tile has arrived, so the reservation of the piece decides.
  return released && boardPiece->ReservedByTile() == released.Get();
}

void SpawnerQueue::Release(AbstractTile& tile) {
  released = tile;
  tile.Object().SetActive(true);
  // Start right behind the previous tile, which is still leaving the piece.
  if (const AbstractTile* last = boardPiece->Tile())
    tile.Place().SetLocalPosition(last->Place().LocalPosition() + boardPiece->Upstream());
  tile.gravity->FallIntoBoard(*boardPiece, false);
  OnEndTileProcessed(tile);
}

}  // namespace qv
