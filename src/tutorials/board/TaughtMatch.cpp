/*
 * Resolves the cells of a taught swap to tiles on the active board, checks that the swap can be
 * made, and watches for the player making it. Lookups go from cell to piece to tile and return
 * null as soon as one step finds nothing. TaughtMatchWatch remembers the tiles that are in the
 * cells when it starts and compares them with the tiles in later events, not with their cells. If
 * tiles in those cells are replaced afterwards, they have to be collected again.
 */
#include "tutorials/board/TaughtMatch.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/base/Log.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Checks that the tiles which the level provides for the swap are still there. The player may have used them
// before the tutorial starts. Two power tiles don't need to have the same colour.
bool AreDrawnTilesIntact(const TutorialBoardConfig& config) {
  // Needs a tile to move and a tile in every involved cell, as nothing is tested for null here.
  // CheckTaughtMatch therefore calls this last.
  const AbstractTile& moving = *TileOf(*config.tutorialTileToMove);
  // One entry plus the moved tile makes a pair, where neither tile may be NORMAL. From two entries
  // on, all tiles need the colour of the moved one.
  const bool isPair = config.tutorialTiles.size() < 2;
  const auto fits = [&](const TutorialTileLayerInfo& cell) {
    const AbstractTile& tile = *TileOf(cell);
    return isPair ? tile.tileType != TileKind::NORMAL : tile.tileColor == moving.tileColor;
  };
  return moving.isTileUserMoveable && std::ranges::all_of(config.InvolvedCells(), fits);
}

}  // namespace

AbstractBoardPiece* PieceOf(const TutorialTileLayerInfo& cell) {
  const BoardData* board = ActiveBoardData();
  return board ? board->Find(cell.Cell()) : nullptr;
}

AbstractTile* TileOf(const TutorialTileLayerInfo& cell) {
  const AbstractBoardPiece* piece = PieceOf(cell);
  return piece ? piece->Tile() : nullptr;
}

layout::DirectionToMoveTile GetMatchDirection(const TutorialBoardConfig& config) {
  return config.tutorialTileToMove ? config.tutorialTileToMove->dir : layout::DirectionToMoveTile::None;
}

PossibleMatch GeneratePossibleMatch(const TutorialBoardConfig& config) {
  const TutorialTileToMove move = config.tutorialTileToMove.value_or(TutorialTileToMove());
  PossibleMatch match{TileOf(move), MoveDirectionOf(move.dir).value_or(TileMoveDirection::Count), {}};
  // Empty cells are skipped, so the list can be shorter than the list of cells.
  for (const TutorialTileLayerInfo& cell : config.InvolvedCells())
    if (AbstractTile* tile = TileOf(cell)) match.matcheableTiles.push_back(tile);
  return match;
}

AbstractTile* AuxiliarTileForMatch(const TutorialBoardConfig& config) {
  const auto& move = config.tutorialTileToMove;
  // A direction is required because Goal() would otherwise return the tile's own cell, and the
  // tile would become its own partner.
  if (!move || config.tutorialTiles.empty() || !TileOf(*move) || !MoveDirectionOf(move->dir)) return nullptr;
  return TileOf(move->Goal());
}

bool CheckTaughtMatch(const TutorialBoardConfig& config) {
  const AbstractTile* other = AuxiliarTileForMatch(config);
  const auto isThere = [](const TutorialTileLayerInfo& cell) { return TileOf(cell) != nullptr; };
  // The order matters: the first two tests prove that the tiles exist before AreDrawnTilesIntact
  // dereferences them. It is skipped if the tutorial places the tiles itself.
  const bool isValid = other && other->isTileUserMoveable &&
                       std::ranges::all_of(config.InvolvedCells(), isThere) &&
                       (config.spawnsTilesForTutorials || AreDrawnTilesIntact(config));
  if (!isValid) LogWarning("A tutorial shows a swap that is not possible on this board");
  return isValid;
}

// ---- TaughtMatchWatch ----

void TaughtMatchWatch::Begin(const TutorialBoardConfig& config) {
  // Without this, a second Begin would subscribe twice, and one destroyed tile would count as two.
  End();
  smallMatchDestroyedCount = 0;
  CollectAllTilesInvolved(config);
  if (config.tutorialTiles.size() > 1) {
    Match3Logic::OnDestroyMatch.Subscribe(&listening,
                                          [this](const auto& match) { HandleOnDestroyMatch(match); });
    return;
  }
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
      &listening, [this](AbstractTile& tile) { HandleOnAnyTileDestroyed(tile); });
  Match3TurnDirector::OnNewMove.Subscribe(
      &listening, [this](AbstractTile& moved, AbstractTile* other) { HandleOnNewMove(moved, other); });
}

void TaughtMatchWatch::CollectAllTilesInvolved(const TutorialBoardConfig& config) {
  allInvolvedTiles.clear();
  // An empty cell adds an empty reference. smallMatchDestroyedCount stays as it is, since only
  // Begin resets it.
  for (const TutorialTileLayerInfo& cell : config.InvolvedCells()) allInvolvedTiles.push_back(TileOf(cell));
}

bool TaughtMatchWatch::IsInvolved(AbstractTile* tile) const {
  return tile && std::ranges::count(allInvolvedTiles, Ref<AbstractTile>(tile)) > 0;
}

void TaughtMatchWatch::HandleOnDestroyMatch(const std::vector<Ref<AbstractTile>>& match) {
  const auto isMatched = [&](const Ref<AbstractTile>& tile) { return std::ranges::count(match, tile) > 0; };
  // The group may be larger: five matched tiles that include the three taught ones count. The test
  // for empty is needed because all_of is true for an empty list, so every match would complete
  // the swap.
  if (!allInvolvedTiles.empty() && std::ranges::all_of(allInvolvedTiles, isMatched)) onMatchDone();
}

void TaughtMatchWatch::HandleOnAnyTileDestroyed(AbstractTile& tile) {
  // Adds 1 for a watched tile and 0 for any other. The two tiles may be destroyed in different
  // turns.
  smallMatchDestroyedCount += IsInvolved(&tile);
  if (smallMatchDestroyedCount >= 2) onMatchDone();
}

void TaughtMatchWatch::HandleOnNewMove(AbstractTile& moved, AbstractTile* other) {
  // The order of the two tiles doesn't matter. A move without a second tile passes null, which
  // IsInvolved rejects.
  if (IsInvolved(&moved) && IsInvolved(other)) onSwitchDone();
}

}  // namespace qv
