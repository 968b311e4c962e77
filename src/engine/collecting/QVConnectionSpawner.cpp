/*
 * Finds groups of linked tiles on a stable board and collects those that reach the minimum size.
 * Tiles enter the list through their creation event. A new move only records whether a large group
 * exists, while a stable board starts the routine that searches, locks and removes groups. Locking
 * comes before any waiting, so the chosen tiles stay in place and out of later searches until they
 * are destroyed. Holds on the level cover the time in between.
 */
#include "engine/collecting/QVConnectionSpawner.h"

#include <algorithm>
#include <utility>

#include "board/Match3BoardPiece.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVConnectionSpawner::Describe(ClassDescription& is) {
  is.Extends<SpecificTileSpawnerController>();
  is.Named("QVConnectionSpawner");
  is.Field("allowDiagonals", &QVConnectionSpawner::allowDiagonals);
  is.Field("minTilesToDestroy", &QVConnectionSpawner::minTilesToDestroy);
  is.Field("readyTime", &QVConnectionSpawner::readyTime);
  is.Field("exitTime", &QVConnectionSpawner::exitTime);
}

void QVConnectionSpawner::InitComponentPreLevel() {
  // Only tiles that raise OnCreated after this point are known to the spawner, so the subscription
  // must exist before the tiles are initialised.
  QVConnectionTile::OnCreated.Subscribe(&listening,
                                        [this](QVConnectionTile& tile) { connectionTiles.push_back(tile); });
}

void QVConnectionSpawner::InitComponent() {
  Match3TurnDirector::OnNewMove.Subscribe(&listening, [this](AbstractTile&, AbstractTile*) {
    hadGroupAtLastMove = HasLargeGroup();
    if (hadGroupAtLastMove) Match3Manager::Instance()->logic->BlockSwapsUntilStable();
  });
  Match3Logic::OnStableBoard.Subscribe(&listening, [this] { Start(CheckTilesGroup()); });
  Match3Logic::OnBoardDone.Subscribe(&listening, [this] { SetEnabled(false); });
  SpecificTileSpawnerController::InitComponent();
}

void QVConnectionSpawner::WhenDisabled() {
  SpecificTileSpawnerController::WhenDisabled();
  StopRoutines();
}

// ---- Finding groups ----

// Unlike GetNearConnectionTiles, does not update the displayed links.
bool QVConnectionSpawner::HasLargeGroup() const {
  using Sense = QVConnectionTile::Sense;
  return std::ranges::any_of(connectionTiles, [this](const Ref<QVConnectionTile>& first) {
    QVConnectionTile::Group group;
    if (first && !first->isBeingCollected) group.push_back(first);
    // The group grows while it is scanned, so the search spreads outwards until no new neighbour
    // turns up. An index is used because push_back can invalidate iterators.
    for (std::size_t next = 0; next < group.size(); ++next)
      for (int sense = 0; sense < static_cast<int>(Sense::Count); ++sense) {
        const auto* piece = group[next]->GetNearBoardPiece(static_cast<Sense>(sense), allowDiagonals);
        if (!piece || !group[next]->IsValid(piece->Tile())) continue;
        auto& other = static_cast<QVConnectionTile&>(*piece->Tile());
        if (!other.isBeingCollected && std::ranges::count(group, Ref<QVConnectionTile>(other)) == 0)
          group.push_back(other);
      }
    return std::ssize(group) >= minTilesToDestroy;
  });
}

Routine QVConnectionSpawner::CheckTilesGroup() {
  const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
  while (BoardShuffleController::IsBoardReshuffling() || !engine->IsBoardStable()) co_await NextFrame();
  std::vector<TileAndBoard> found = LockLargeGroups();
  if (found.empty()) co_return;

  // Hold off reshuffles: collecting the group will change the board, which may make one unnecessary.
  const Hold noReshuffle(LevelHolds::reshuffle, this);
  while (!canConnectTiles) co_await NextFrame();
  // If the board is won now, it must still wait for the last coin.
  const Hold unstable(LevelHolds::unstableBoard, this);
  engine->AskForStableBoard();
  // No new coins are spawned while a group is being collected, so a quick player would waste moves. Block
  // swaps until the board has settled.
  if (std::exchange(hadGroupAtLastMove, false)) engine->BlockSwapsUntilStable();
  Routine collecting = DestroyTilesGroup(std::move(found));
  // Waiting here keeps both holds alive until the whole group has left; they end with this
  // routine.
  co_await std::move(collecting);
}

std::vector<QVConnectionSpawner::TileAndBoard> QVConnectionSpawner::LockLargeGroups() {
  std::erase_if(connectionTiles, [](const Ref<QVConnectionTile>& tile) { return !tile || tile->IsGone(); });
  QVConnectionTile::Group large;
  // Runs over a copy, because the search raises events, and a handler that creates a tile would
  // change connectionTiles.
  for (const Ref<QVConnectionTile>& tile : QVConnectionTile::Group(connectionTiles)) {
    if (!tile || tile->isBeingCollected || !tile->BoardPiece()) continue;
    const QVConnectionTile::Group group = tile->GetNearConnectionTiles(allowDiagonals);
    OnTilesConnected(group);
    if (static_cast<int>(group.size()) >= minTilesToDestroy)
      large.insert(large.end(), group.begin(), group.end());
  }
  // Locking waits until all groups are known, since a locked tile no longer links and would split
  // the groups found after it. A group of 5 is found once from each member, giving 25 entries in
  // `large`; LockTile marks a tile at its first entry, so only 5 are locked.
  std::vector<TileAndBoard> locked;
  for (const Ref<QVConnectionTile>& tile : large)
    if (tile && !tile->isBeingCollected) locked.push_back(LockTile(*tile));
  return locked;
}

// The tile must be on a Match3BoardPiece, as the cast to a reference throws otherwise. Members of
// a group satisfy this, because links are only found from such pieces.
QVConnectionSpawner::TileAndBoard QVConnectionSpawner::LockTile(QVConnectionTile& tile) {
  tile.isBeingCollected = true;
  // Keeps the level from being lost until the tile has been counted.
  tile.SetPendingAction(true);
  return {tile, TileLock(tile, {TileAbility::BE_MOVED, TileAbility::FALL}, this),
          Hold(dynamic_cast<Match3BoardPiece&>(*tile.BoardPiece()).fallLocks, this)};
}

// ---- Collecting groups ----

Routine QVConnectionSpawner::DestroyTilesGroup(std::vector<TileAndBoard> tiles) {
  QVConnectionTile::Group fromBelow;
  for (const TileAndBoard& locked : tiles)
    if (locked.tile) fromBelow.push_back(locked.tile);
  // Orders by descending row, then ascending column. Tiles at (7, 2), (8, 5) and (8, 3) leave in
  // the order (8, 3), (8, 5), (7, 2).
  std::ranges::sort(fromBelow, {}, [](const Ref<QVConnectionTile>& tile) {
    return std::pair(-tile->Position().row, tile->Position().col);
  });

  AudioEventsBroadcaster::SendAudioEvent("Board_Effect_CoinReady");
  for (const Ref<QVConnectionTile>& tile : fromBelow)
    if (tile->Renderer()) tile->Renderer()->DoEffectBeforeExitAnim();
  co_await Seconds(readyTime);

  for (const Ref<QVConnectionTile>& tile : fromBelow) {
    // The references are tested again in each loop, because a tile may have disappeared during a
    // wait.
    if (!tile) continue;
    tile->ResetConnections();
    if (tile->Renderer()) tile->Renderer()->DoEffectOnExitAnim();
    // The last tile is also followed by this pause. With the default times, a group of 4 takes 1 +
    // 4 × 0.4 = 2.6 seconds until it is destroyed.
    co_await Seconds(exitTime);
  }
  // The tiles are destroyed together after the last exit effect, not one by one as they leave.
  for (const Ref<QVConnectionTile>& tile : fromBelow) {
    if (!tile) continue;
    tile->SetPendingAction(false);
    tile->ForceTileDestroy();
  }
  // Releases the locks on the tiles and their pieces first, so that they do not stand in the way
  // of the stable board requested next.
  tiles.clear();
  Match3Manager::Instance()->logic->AskForStableBoard();
  OnTilesCollected();
}

}  // namespace qv
