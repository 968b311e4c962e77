/*
 * Spreads blockers to neighbouring cells. When a move begins, the groups that have gone long
 * enough without a hit are listed by index in pooledGroupsToReplicate. They spread when the board
 * is stable, or at the next move if that comes first, and a hit in between takes a group off the
 * list. Replicate picks the origin and the cell, and SpawnProcess creates the new tile and removes
 * the one it covers. The layered variant changes the choice of place and what counts as a hit.
 */
#include "engine/blockers/growth/ReplicatorController.h"

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "core/collections/ListExtensions.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Box.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Seconds for which a tile stays visible while moss grows over it.
constexpr float OVERGROWING_TIME = 1.5f;

// Holds the covered tile out of play until the time is up or the covering blocker is gone. Even
// with 0 seconds it waits one frame. With 1.5 seconds and frames of 0.5, the tile is removed after
// the third frame.
Routine VanishUnder(Ref<AbstractTile> tile, Ref<AbstractTile> blocker, float seconds) {
  const TileLock lock = TileLock::OutOfPlay(*tile, tile.Get());
  if (tile->Collider()) tile->Collider()->SetEnabled(false);
  tile->SetBoardPiece(nullptr);
  do {
    co_await NextFrame();
    seconds -= tile->GetWorld().clock.frameTime;
  } while (seconds > 0 && blocker);
  tile->RemoveAtOnce();
}

// A grower counts as high unless it is a MetalBlockerTile with exactly one layer. Tiles of another
// final type are never high.
bool IsHighFire(const AbstractTile& tile) {
  const auto* metal = dynamic_cast<const MetalBlockerTile*>(&tile);
  return tile.GetFinalTileType() == TileTypeAsset::Get().GetTileByName("GrowerRegenerable") &&
         !(metal && metal->NumLayers() == 1);
}

}  // namespace

void ReplicatorController::Describe(ClassDescription& is) {
  is.Named("ReplicatorController");
  is.Field("canGrowOnBlankPieces", &ReplicatorController::canGrowOnBlankPieces);
}

void ReplicatorController::InitComponent() {
  GrowthController::InitComponent();
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listening,
                                                   [this](AbstractTile& tile) { HitValidGroups(tile); });
}

// ---- When it spreads ----

void ReplicatorController::HitValidGroups(const AbstractTile& tile) {
  for (std::size_t i = 0; i < replicationGroups.size(); ++i) {
    if (replicationGroups[i].typeToReplicate != tile.tileType) continue;
    replicationGroups[i].HitGroup();
    // Cancels a spread that is already due. The loop goes on, as several groups may name the same
    // type.
    std::erase(pooledGroupsToReplicate, i);
  }
}

void ReplicatorController::OnNewMove() {
  if (isWaitingToResolve) {
    CheckGroupsForReplication();
    hadResetOnMove = true;
    ResetLateHits();
  }
  EvaluateReplications();
}

void ReplicatorController::HandleOnStableBoard() {
  if (isWaitingToResolve) CheckGroupsForReplication();
  if (!std::exchange(hadResetOnMove, false)) ResetLateHits();
}

void ReplicatorController::EvaluateReplications() {
  for (std::size_t i = 0; i < replicationGroups.size(); ++i) {
    // With turnsBeforeReplicating = 1, a group is due as soon as a move begins. Spreading does not
    // reset the count, so the group is due again at each further move until it is hit.
    replicationGroups[i].TurnWithoutImpact();
    if (!replicationGroups[i].EvaluateReplication()) continue;
    pooledGroupsToReplicate.push_back(i);
    isWaitingToResolve = true;
  }
}

void ReplicatorController::CheckGroupsForReplication() {
  // The list is taken out of the member first, so HitValidGroups can change the member while tiles
  // are spawned here.
  for (std::size_t i : std::exchange(pooledGroupsToReplicate, {})) Replicate(replicationGroups[i]);
  isWaitingToResolve = false;
}

void ReplicatorController::ResetLateHits() {
  for (ReplicationGroup& group : replicationGroups) group.ResetWasHit();
}

// ---- Where it spreads ----

void ReplicatorController::Replicate(const ReplicationGroup& group) {
  std::vector<AbstractTile*> origins = Data().GetAllTilesOfTypeInBoard(group.typeToReplicate);
  // After this, each origin has at least one cell to grow on, so the second RandomPick gets a
  // non-empty list.
  std::erase_if(origins, [this](AbstractTile* tile) { return GetPosiblePiecesToGrowOn(*tile).empty(); });
  if (origins.empty()) return;
  const AbstractTile& origin = *RandomPick(origins);
  const std::vector<Match3BoardPiece*> candidates = GetPosiblePiecesToGrowOn(origin);
  lastCandidatePiece = dynamic_cast<Match3BoardPiece*>(origin.BoardPiece());
  SpawnProcess(*RandomPick(candidates), group, origin);
}

std::vector<Match3BoardPiece*> ReplicatorController::GetPosiblePiecesToGrowOn(
    const AbstractTile& origin) const {
  if (origin.IsDestroying()) return {};
  std::vector<Match3BoardPiece*> pieces = OrthogonalNeighbors(origin.BoardPiece());
  std::erase_if(pieces, [this](const Match3BoardPiece* piece) { return !CanGrowOn(*piece); });
  return pieces;
}

bool ReplicatorController::CanGrowOn(const Match3BoardPiece& piece) const {
  if (piece.IsEmpty() || piece.IsTileSpawner() || piece.isTunnelPiece || piece.IsReserved()) return false;
  const AbstractTile* tile = piece.Tile();
  // A cell without a tile qualifies if the layout allows blank pieces. Otherwise it must be
  // blocked and still let tiles fall.
  if (!tile) return canGrowOnBlankPieces || (piece.IsBlocked() && piece.AllowTileFalling());
  // Skip busy tiles, because the board may still be moving if the player has already made the next move.
  const bool isBusy = tile->IsMoving() || tile->isTileSwitching || tile->IsDestroying();
  return (tile->tileType == TileKind::NORMAL || tile->isTrigger) && tile->CanBeTarget() && !isBusy;
}

void ReplicatorController::SpawnProcess(Match3BoardPiece& candidate, const ReplicationGroup& group,
                                        const AbstractTile& origin) {
  // Remember the old tile now, because the new one takes its place on the piece.
  AbstractTile* overgrown = candidate.Tile();
  AbstractTile* made = candidate.BoardRenderer()->SpawnSpecificTileAt(
      candidate.BoardPosition(), group.typeToReplicate, origin.tileColor);
  if (!made) return;
  const bool isMoss = TileTypeAsset::Get().GetNameByIndex(group.typeToReplicate) == "BlockerGrower";
  if (overgrown) overgrown->Start(VanishUnder(overgrown, made, isMoss ? OVERGROWING_TIME : 0));

  const auto* parent = dynamic_cast<const BlockerTile*>(&origin);
  auto* child = dynamic_cast<BlockerTile*>(made);
  if (!parent || !child) return;
  // The child regrows by the same rules as its origin, but its layers come from the group: an
  // origin with one layer and layersToReplicateWith = 2 make a child with two.
  child->canRegen = parent->canRegen;
  child->turnsToRegen = parent->turnsToRegen;
  child->maxRegenLayers = parent->maxRegenLayers;
  child->ForceChangeLayer(group.layersToReplicateWith);
}

// ---- Fire ----

void QVReplicatorLayeredController::Describe(ClassDescription& is) {
  is.Extends<ReplicatorController>();
  is.Named("QVReplicatorLayeredController");
}

void QVReplicatorLayeredController::InitComponent() {
  ReplicatorController::InitComponent();
  // Here any hit restarts the count, while the base class reacts only to destroyed tiles.
  BlockerTile::OnWasBlockerHit.Subscribe(&listening, [this](BlockerTile& hit) { HitValidGroups(hit); });
}

void QVReplicatorLayeredController::Replicate(const ReplicationGroup& group) {
  // `ways` contains each cell only once, with the first fire that can spread to it.
  using Way = std::pair<Match3BoardPiece*, const AbstractTile*>;
  std::vector<Way> ways;
  for (const AbstractTile* origin : Data().GetAllTilesOfTypeInBoard(group.typeToReplicate)) {
    if (IsHighFire(*origin)) continue;
    for (Match3BoardPiece* piece : GetPosiblePiecesToGrowOn(*origin))
      if (std::ranges::find(ways, piece, &Way::first) == ways.end()) ways.emplace_back(piece, origin);
  }
  // No low fire has room, so the base class chooses among all origins. High fires thus spread only
  // when low ones cannot.
  if (ways.empty()) return ReplicatorController::Replicate(group);
  const auto [piece, origin] = RandomPick(ways);
  lastCandidatePiece = piece;
  SpawnProcess(*piece, group, *origin);
}

}  // namespace qv
