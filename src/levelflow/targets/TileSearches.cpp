/*
 * Finds tiles by type or family, and for coins and drop tiles the pieces beneath them.
 * NormalTileAISearch does the lookup, filter and shuffle, while the blocker, trigger and sand
 * searches here only supply a different TileSpawnInfo. The coin and drop searches use that same
 * lookup to find their own tiles, then step down through the Bottom neighbours to the piece to
 * hit.
 */
#include "levelflow/targets/TileSearches.h"

#include <algorithm>

#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "core/collections/ListExtensions.h"
#include "data/catalogues/TileTypeAsset.h"
#include "tiles/TriggerTile.h"

namespace qv {

namespace {

constexpr const char* COIN_FAMILY = "Coins";

// Accepts null and pieces without a tile, so neighbours at the edge of the board can be passed in
// unchecked.
bool HoldsOneOf(const AbstractBoardPiece* piece, const char* family) {
  return piece && piece->Tile() && TileTypeAsset::Get().GetTileFamily(piece->Tile()->tileType) == family;
}

// Leaves out tiles in motion or being destroyed, since their place or existence is about to
// change.
bool HoldsRestingTile(const AbstractBoardPiece* piece) {
  return piece && piece->Tile() && !piece->Tile()->IsMoving() && !piece->Tile()->IsDestroying();
}

}  // namespace

AbstractAISearch::Pieces NormalTileAISearch::GetCandidates() const {
  Pieces pieces;
  for (const AbstractTile* tile : GetTilesOnBoard(GetTileInfo())) pieces.push_back(tile->BoardPiece());
  return Shuffled(FilterValid(std::move(pieces)));
}

bool NormalTileAISearch::IsValidTarget(const AbstractBoardPiece* piece) const {
  return HoldsRestingTile(piece) && piece->Tile()->CanBeTarget();
}

TileSpawnInfo BlockerTileAISearch::GetDefaultTileInfo() const {
  return TileSpawnInfo::OfFamily(TileTypeAsset::FAMILY_BLOCKER, false, false, false);
}

TileSpawnInfo TriggerTileAISearch::GetDefaultTileInfo() const {
  return TileSpawnInfo::OfFamily(TileTypeAsset::FAMILY_TRIGGER, false, false, true);
}

TileSpawnInfo QuickSandAISearch::GetDefaultTileInfo() const {
  return {.tileType = TileTypeAsset::Get().GetTileByName("QuickSand"),
          .excludeBlocked = false,
          .excludeEmpty = false};
}

// ---- Coins ----

TileSpawnInfo CoinTileAISearch::GetDefaultTileInfo() const {
  return TileSpawnInfo::OfFamily(COIN_FAMILY, false, false, true);
}

AbstractAISearch::Pieces CoinTileAISearch::GetCandidates() const {
  Pieces below;
  // The inherited search yields the coins themselves. What is returned is the piece below each one
  // that passes IsPossibleConnect.
  for (AbstractBoardPiece* piece : Shuffled(NormalTileAISearch::GetCandidates()))
    if (auto* coin = dynamic_cast<Match3BoardPiece*>(piece); coin && IsPossibleConnect(*coin))
      below.push_back(coin->GetNeighbor(LinkType::Bottom));
  return Shuffled(std::move(below));
}

// Tells whether the coin would touch another coin after taking the place below it. For a coin in
// column 2, row 3, with rows counted downwards, that place is row 4, and a coin in row 5 of column
// 2 or in row 4 of column 1 or 3 is enough.
bool CoinTileAISearch::IsPossibleConnect(const Match3BoardPiece& piece) const {
  const Match3BoardPiece* below = piece.GetNeighbor(LinkType::Bottom);
  // The target check must come first, as it also rejects a missing neighbour before below is
  // dereferenced. A coin directly below is refused too, because hitting it would cost a coin.
  if (!IsValidTarget(below) || HoldsOneOf(below, COIN_FAMILY)) return false;
  return std::ranges::any_of(
      std::array{LinkType::Bottom, LinkType::Left, LinkType::Right},
      [&](LinkType side) { return HoldsOneOf(below->GetNeighbor(side), COIN_FAMILY); });
}

// ---- Drop tiles ----

namespace {

// Returns the start itself followed by the pieces under it, in order. The result is empty if start
// isn't a Match3BoardPiece.
std::vector<Match3BoardPiece*> WayDownFrom(AbstractBoardPiece* start) {
  std::vector<Match3BoardPiece*> way;
  auto* piece = dynamic_cast<Match3BoardPiece*>(start);
  // Stop at pieces that have already been visited, because gravity can form a loop.
  for (; piece && !Contains(way, piece); piece = piece->GetNeighbor(LinkType::Bottom)) way.push_back(piece);
  return way;
}

}  // namespace

TileSpawnInfo DropTileAISearch::GetDefaultTileInfo() const {
  return TileSpawnInfo::OfFamily(TileTypeAsset::FAMILY_DROPPER, false, false, false);
}

// Doesn't ask CanBeTarget, because this check is for the drop tile, which isn't the one to be hit.
// IsValidBottom judges the piece that is.
bool DropTileAISearch::IsValidTarget(const AbstractBoardPiece* piece) const {
  return HoldsRestingTile(piece);
}

AbstractAISearch::Pieces DropTileAISearch::GetCandidates() const {
  Pieces inTheWay;
  for (AbstractBoardPiece* drop : Shuffled(NormalTileAISearch::GetCandidates())) {
    const std::vector<Match3BoardPiece*> way = WayDownFrom(drop);
    // Takes the nearest suitable piece on the way down. The way begins with the drop tile's own
    // piece, which IsValidBottom refuses: for drop, drop, plain tile, the third piece is the first
    // that can match.
    const auto found = std::ranges::find_if(way, [](const auto* piece) { return IsValidBottom(*piece); });
    // A drop tile with nothing suitable beneath it adds nothing. Two drop tiles above the same
    // piece add that piece twice.
    if (found != way.end()) inTheWay.push_back(*found);
  }
  return Shuffled(std::move(inTheWay));
}

bool DropTileAISearch::IsValidBottom(const Match3BoardPiece& piece) {
  // Excluding the whole dropper family keeps stacked drop tiles from being aimed at in place of
  // what blocks them.
  return TriggerTile::IsValidTarget(piece.Tile()) && !HoldsOneOf(&piece, TileTypeAsset::FAMILY_DROPPER);
}

}  // namespace qv
