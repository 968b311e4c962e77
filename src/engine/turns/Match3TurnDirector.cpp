#include "engine/turns/Match3TurnDirector.h"

#include "board/AbstractBoardPiece.h"
#include "board/ITileGraphics.h"
#include "platform/describe/Describe.h"

namespace qv {

void Match3TurnDirector::Describe(ClassDescription& is) { is.Named("Match3TurnDirector"); }

void Match3TurnDirector::InitComponent() { Start(CheckAllTurns()); }

// Tiles that are destroyed or created during a pass are processed in the next one. A pass can take many
// frames, because it runs all phases of each move.
Routine Match3TurnDirector::CheckAllTurns() {
  for (;;) {
    co_await EndOfFrame();
    destroyed.clear();
    destroyed.swap(tilesToDestroy);
    created.clear();
    created.swap(tilesCreated);

    if (!destroyed.empty()) HandleDestroyedTiles();
    if (!movesPool.empty()) co_await RunMoves();
    for (const Ref<AbstractTile>& tile : created)
      if (tile) OnTileCreated(*tile);
    ReleaseDestroyedTiles();
  }
}

void Match3TurnDirector::HandleDestroyedTiles() {
  for (const Ref<AbstractTile>& tile : destroyed) {
    if (!tile) continue;
    leftovers.push_back(tile);
    CatchAndLog("a destroyed tile", [&] { TakeOffTheBoard(*tile); });
    OnAnyTileDestroyed(*tile);
  }
  RunDestroyTurns();
}

void Match3TurnDirector::TakeOffTheBoard(AbstractTile& tile) {
  if (ITileGraphics* graphics = tile.Graphics()) {
    graphics->DestroyTileRenderer();
    graphics->SpawnDestroyRenderer();
  }
  AbstractBoardPiece* piece = tile.BoardPiece();
  if (!piece || piece->Tile() != &tile) return;
  piece->RaiseEventTileDestroyed(tile);
  piece->RemoveTile();
}

void Match3TurnDirector::RunDestroyTurns() {
  std::vector<TurnAction> turns = std::move(destroyTurns);
  for (const TurnAction& turn : turns) CatchAndLog("a destroy turn", turn);
  destroyTurns.clear();
}

Routine Match3TurnDirector::RunMoves() {
  for (; !movesPool.empty(); movesPool.pop_front()) {
    const NewMoveData& move = movesPool.front();
    // GetEvenIfDestroyed() also returns tiles that have already been destroyed, so that subscribers can still
    // identify them.
    if (AbstractTile* source = move.source.GetEvenIfDestroyed())
      OnNewMove(*source, move.target.GetEvenIfDestroyed());
    co_await movesController.RunMove();
  }
}

void Match3TurnDirector::ReleaseDestroyedTiles() {
  std::erase_if(leftovers, [](const Ref<AbstractTile>& tile) {
    if (tile && tile->GetPendingAction()) return false;
    if (tile) tile->Object().Destroy();
    return true;
  });
}

}  // namespace qv
