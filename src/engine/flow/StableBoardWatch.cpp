#include "engine/flow/StableBoardWatch.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Seconds of game time for which the board has to be still.
constexpr float NEEDED_CALM = 0.3f;

template <class Test>
bool AnyTile(Test test) {
  const auto& tiles = AbstractTile::AllInstantiatedTiles();
  return std::any_of(tiles.begin(), tiles.end(), [&](const Ref<AbstractTile>& tile) {
    return tile && tile->IsActiveAndEnabled() && test(*tile);
  });
}

}  // namespace

void StableBoardWatch::Begin() {
  Board* board = engine.Root().ActiveBoard();
  if (!watch.IsRunning() && board) watch = board->Start(Watch());
}

Routine StableBoardWatch::Watch() {
  float calmLeft = NEEDED_CALM;
  do {
    co_await EndOfFrame();
  } while (!HasSettled(calmLeft));
  // End this watch first, because subscribers of OnStableBoard may start a new one.
  Detach();
  engine.SetIsBoardStable(true);
}

bool StableBoardWatch::HasSettled(float& calmLeft) {
  // A pause disables all tiles, which would look like a settled board.
  if (engine.IsPaused()) return false;
  bool isCalm = false;
  if (!IsAtRest())
    engine.SetIsBoardStable(false);
  else if (engine.FindMatches())
    engine.DestroyLastFoundMatches();
  else
    isCalm = !WillSomethingHappen();
  calmLeft = isCalm ? calmLeft - engine.GetWorld().clock.frameTime : NEEDED_CALM;
  return calmLeft < 0;
}

bool StableBoardWatch::IsAtRest() const {
  return !LevelHolds::unstableBoard.IsHeld() && !AnyTile([](const AbstractTile& tile) {
    return tile.IsMoving() || tile.isTileSwitching || tile.IsDestroying() || tile.IsBroken() ||
           (tile.gravity && tile.gravity->IsAboveFreeSpace());
  });
}

bool StableBoardWatch::WillSomethingHappen() const {
  return AnyTile([](const AbstractTile& tile) { return tile.tileType == TileKind::TIME_BOMB; });
}

}  // namespace qv
