/*
 * Divides the blockers into islands once, at initialisation, and then counts the moves without a
 * hit for each island. A new move only sets `needsRegen`; the counting, the announcement and the
 * growth happen in Regeneration when the board is next stable. Hits restart the count and cancel
 * an announcement, and destroyed blockers leave their island. Blockers created later belong to no
 * island.
 */
#include "engine/blockers/growth/BlockersRegeneratorController.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "core/log/Debug.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void BlockersRegeneratorController::Describe(ClassDescription& is) {
  is.Named("BlockersRegeneratorController");
  is.Field("tileTypeToRegen", &BlockersRegeneratorController::tileTypeToRegen);
  is.Field("regenAfterTurns", &BlockersRegeneratorController::regenAfterTurns);
}

void BlockersRegeneratorController::InitComponent() {
  if (!Object().FindInParents<BoardData>()) return LogError("Couldn't load BoardData, expect bad logic");
  FindQuickSandsAndFillIslands();
  // No event is subscribed in this case, so the controller stays idle for the whole board.
  if (!CheckIfRegenWillBeUsed()) return Debug::Log("Regen of this Blocker Tiles is imposible");
  GrowthController::InitComponent();
  BlockerTile::OnWasBlockerHit.Subscribe(&listening,
                                         [this](BlockerTile& hit) { HandleOnWasBlockerHit(hit); });
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listening,
                                                   [this](AbstractTile& tile) { TileDestroyed(tile); });
}

// ---- Islands ----

void BlockersRegeneratorController::FindQuickSandsAndFillIslands() {
  blockerIslands.clear();
  // Any blocker can start an island, but only blockers of tileTypeToRegen are added as neighbours.
  for (AbstractTile* tile : Data().GetAllTilesInBoard())
    if (auto* blocker = dynamic_cast<BlockerTile*>(tile); blocker && !IslandOf(*blocker))
      RecursiveIslandFiller(*blocker, blockerIslands.emplace_back());
}

void BlockersRegeneratorController::RecursiveIslandFiller(BlockerTile& blocker, BlockerTilesIsland& island) {
  // Add the blocker before its neighbours are visited. IslandOf then finds it, which keeps two
  // adjacent blockers from calling each other without end.
  island.blockerTiles.push_back(blocker);
  for (const Match3BoardPiece* side : OrthogonalNeighbors(blocker.BoardPiece())) {
    auto* neighbour = dynamic_cast<BlockerTile*>(side->Tile());
    if (neighbour && neighbour->tileType == tileTypeToRegen && !IslandOf(*neighbour))
      RecursiveIslandFiller(*neighbour, island);
  }
}

BlockerTilesIsland* BlockersRegeneratorController::IslandOf(const AbstractTile& tile) {
  for (BlockerTilesIsland& island : blockerIslands)
    for (const Ref<BlockerTile>& blocker : island.blockerTiles)
      if (blocker.Get() == &tile) return &island;
  return nullptr;
}

bool BlockersRegeneratorController::CheckIfRegenWillBeUsed() const {
  return std::ranges::any_of(blockerIslands, [](const BlockerTilesIsland& island) {
    return std::ranges::any_of(island.blockerTiles, [](auto& blocker) { return blocker->canRegen; });
  });
}

void BlockersRegeneratorController::TileDestroyed(const AbstractTile& tile) {
  BlockerTilesIsland* island = IslandOf(tile);
  if (!island) return;
  std::erase_if(island->blockerTiles, [&](auto& blocker) { return !blocker || blocker.Get() == &tile; });
  // This can move the remaining islands within the vector, so `island` must not be used
  // afterwards.
  std::erase_if(blockerIslands, [](const BlockerTilesIsland& each) { return each.blockerTiles.empty(); });
}

// ---- Hits and growth ----

void BlockersRegeneratorController::HandleOnWasBlockerHit(BlockerTile& blocker) {
  BlockerTilesIsland* island = IslandOf(blocker);
  if (!island) return;
  island->turnsSinceLastHit = 0;
  island->wasHitLastTurn = true;
  CancelAnnouncement(*island);
}

void BlockersRegeneratorController::CancelAnnouncement(BlockerTilesIsland& island) {
  const Ref<BlockerTile> blocker = std::exchange(island.announced, nullptr);
  // Set the number of layers again, which makes the visuals remove the announcement.
  if (blocker && !blocker->IsDestroying()) blocker->ForceChangeLayer(blocker->NumLayers());
}

void BlockersRegeneratorController::HandleOnStableBoard() {
  // One flag covers all moves since the last stable board, so two quick moves count as one.
  if (!std::exchange(needsRegen, false)) return;
  for (BlockerTilesIsland& island : blockerIslands) Regeneration(island);
}

// With regenAfterTurns = 3 and no hits, the first stable board raises the count to 1, the second
// raises it to 2 and announces a blocker, and the third finds 2 + 1 >= 3 and grows it. After a
// hit, the next stable board would only clear wasHitLastTurn. With regenAfterTurns = 1, growth
// comes without an announcement.
void BlockersRegeneratorController::Regeneration(BlockerTilesIsland& island) {
  if (island.turnsSinceLastHit + 1 >= regenAfterTurns) {
    // The announced blocker may be gone by now, and then another one is chosen.
    BlockerTile* growing = island.announced ? island.announced.Get() : ChooseNextToGrow(island);
    if (growing) growing->RegenTile();
    island.turnsSinceLastHit = 0;
    island.announced = nullptr;
    return;
  }
  if (std::exchange(island.wasHitLastTurn, false)) return;
  if (++island.turnsSinceLastHit + 1 < regenAfterTurns) return;
  island.announced = ChooseNextToGrow(island);
  if (island.announced) OnBlockerIsOneTurnToRegen(*island.announced);
}

BlockerTile* BlockersRegeneratorController::ChooseNextToGrow(const BlockerTilesIsland& island) const {
  std::vector<BlockerTile*> candidates;
  for (const Ref<BlockerTile>& blocker : island.blockerTiles)
    if (blocker && blocker->CanRegrowLayer()) candidates.push_back(blocker.Get());
  return candidates.empty() ? nullptr : RandomPick(candidates);
}

}  // namespace qv
