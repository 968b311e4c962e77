/*
 * Arranges tiles so that one swap by the player completes a line of three. It first looks for a
 * place where a moving tile, its target and two line tiles are all usable, then picks a colour
 * that suits the mover's island. If that colour has fewer than three tiles, others are recoloured,
 * and finally tiles of the colour are switched into the three slots. The board can contain new
 * matches afterwards, so the caller has to check it again.
 */
#include "engine/reshuffle/PossibleMatchGenerator.h"

#include <algorithm>
#include <map>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/reshuffle/BoardColorIslandsSeparator.h"
#include "engine/reshuffle/ReplaceTile.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// A way to complete a line, relative to the tile that moves: its target, and the two tiles already in the
// line.
struct PossibleShape {
  BoardCoord target, topLeftMost, bottomRightMost;
};

// The first four shapes: the tile moves up to the right end of a row, to its middle, to its left end, or to
// the lower end of a column. The rest are the same shapes, rotated to the other three directions.
constexpr std::array<PossibleShape, 16> SHAPES = [] {
  std::array<PossibleShape, 16> shapes{{{{-1, 0}, {-1, -2}, {-1, -1}},
                                        {{-1, 0}, {-1, -1}, {-1, 1}},
                                        {{-1, 0}, {-1, 1}, {-1, 2}},
                                        {{-1, 0}, {-3, 0}, {-2, 0}}}};
  // A quarter turn clockwise: the target {-1, 0} above the tile becomes {0, 1} to its right, and
  // {-1, -2} becomes {-2, 1}.
  constexpr auto turned = [](BoardCoord place) { return BoardCoord{place.col, -place.row}; };
  for (std::size_t i = 4; i < shapes.size(); ++i) {
    // Shapes 4 to 7 derive from 0 to 3, 8 to 11 from 4 to 7, and so on, giving moves up, right,
    // down and left.
    const PossibleShape& last = shapes[i - 4];
    shapes[i] = {turned(last.target), turned(last.topLeftMost), turned(last.bottomRightMost)};
  }
  return shapes;
}();

Match3BoardPiece& PieceOf(const AbstractTile& tile) {
  return dynamic_cast<Match3BoardPiece&>(*tile.BoardPiece());
}

}  // namespace

bool PossibleMatchGenerator::GenerateMatch(bool isSetup, bool allowTriggers,
                                           std::vector<Ref<Match3BoardPiece>>& piecesToReshuffle) {
  isBoardSetup = isSetup;
  allowUsingTriggerTiles = allowTriggers;
  const Tiles tiles = CollectTiles(false);
  // Three normal tiles are needed even if triggers are allowed, because the colour is made up from
  // normal tiles.
  if (tiles.size() < 3) return false;
  std::optional<Location> location = FindPossibleMatchLocation(tiles);
  // A trigger becomes the moving tile only if no normal tile has a suitable place.
  if (!location && allowUsingTriggerTiles) location = FindPossibleMatchLocation(CollectTiles(true));
  if (!location) return false;

  // The first slot is the moving piece, whose island decides which colours are preferred.
  std::vector<Tiles> tilesByColor = SortByColor(tiles, *location->slots.front());
  // Has to come before the switch, which needs three tiles of the colour to fill the slots.
  SpawnTilesToMake3ForNeededColor(tilesByColor);
  SwitchTilesToGenerateMatch(tilesByColor.front(), *location);
  // ShowHiddenTiles handles just the listed pieces, so slots used on the last attempt are added
  // unless they are already there.
  for (Match3BoardPiece* slot : location->slots)
    if (allowUsingTriggerTiles && std::ranges::count(piecesToReshuffle, Ref<Match3BoardPiece>(slot)) == 0)
      piecesToReshuffle.push_back(slot);
  return true;
}

// ---- Finding a place ----

Match3BoardPiece* PossibleMatchGenerator::UsablePieceAt(BoardCoord place) const {
  // Shapes reach up to three cells away, so places off the board are normal here and simply do not
  // fit.
  if (!place.IsValid(board.numColumns, board.numRows)) return nullptr;
  auto* piece = dynamic_cast<Match3BoardPiece*>(board.At(place));
  if (!piece || piece->IsEmpty() || piece->IsBlocked()) return nullptr;
  const AbstractTile* tile = piece->Tile();
  const bool isUsable = tile && tile->CanBeMatched() && tile->IsUserMoveable() &&
                        !(isBoardSetup && tile->isTileIgnoredByMatchSystems) &&
                        (tile->tileType == TileKind::NORMAL || (allowUsingTriggerTiles && tile->isTrigger));
  return isUsable ? piece : nullptr;
}

PossibleMatchGenerator::Tiles PossibleMatchGenerator::CollectTiles(bool triggers) const {
  Tiles tiles;
  // Asking for triggers selects all tiles that are not normal; UsablePieceAt then drops those that
  // are not triggers.
  for (AbstractTile* tile : board.GetAllTilesInBoard())
    if ((tile->tileType != TileKind::NORMAL) == triggers && UsablePieceAt(tile->Position()))
      tiles.push_back(tile);
  return tiles;
}

std::optional<PossibleMatchGenerator::Location> PossibleMatchGenerator::FindPossibleMatchLocation(
    Tiles tiles) const {
  // Swapping the picked tile to the end and removing it tries the tiles in random order without
  // repeats. The list is a copy, so the caller's tiles stay intact.
  for (; !tiles.empty(); tiles.pop_back()) {
    std::swap(board.GetWorld().random.Pick(tiles), tiles.back());
    if (auto location = LookupPossibleNeighborSlotsFor(PieceOf(*tiles.back()))) return location;
  }
  return std::nullopt;
}

std::optional<PossibleMatchGenerator::Location> PossibleMatchGenerator::LookupPossibleNeighborSlotsFor(
    Match3BoardPiece& piece) const {
  // The first fitting shape wins, so a move up is preferred to the other directions.
  for (const PossibleShape& shape : SHAPES) {
    Match3BoardPiece* target = UsablePieceAt(piece.BoardPosition() + shape.target);
    Match3BoardPiece* topLeftMost = UsablePieceAt(piece.BoardPosition() + shape.topLeftMost);
    Match3BoardPiece* bottomRightMost = UsablePieceAt(piece.BoardPosition() + shape.bottomRightMost);
    if (target && topLeftMost && bottomRightMost)
      return Location{{&piece, topLeftMost, bottomRightMost}, target};
  }
  return std::nullopt;
}

// The target is not a slot, so a tile lying there does not count as held.
bool PossibleMatchGenerator::Location::Holds(const AbstractTile& tile) const {
  return std::ranges::count(slots, tile.BoardPiece()) > 0;
}

// ---- Choosing a colour ----

std::vector<PossibleMatchGenerator::Tiles> PossibleMatchGenerator::SortByColor(
    const Tiles& tiles, const Match3BoardPiece& mover) const {
  std::map<int, Tiles> byColor;
  for (AbstractTile* tile : tiles) byColor[tile->tileColor].push_back(tile);
  std::vector<Tiles> sorted;
  for (auto& [color, group] : byColor) sorted.push_back(std::move(group));
  // The largest group comes first, and equal sizes keep the ascending colour order of the map.
  std::ranges::stable_sort(sorted, std::greater(), &Tiles::size);

  const std::vector<RuleEntry>& entries = islands.GetBoardPieceAvailableRuleEntries(mover);
  const auto chosen = std::ranges::find_if(sorted, [&](const Tiles& group) {
    return std::ranges::any_of(entries, [&](const RuleEntry& entry) {
      return entry.randomColor || entry.RuleTileColor() == group.front()->tileColor;
    });
  });
  // Moves the chosen group to the front and keeps the order of the rest. With groups 1, 2, 3 by
  // size and only 3 allowed, the result is 3, 1, 2. If no colour is allowed, the largest group
  // stays first.
  if (chosen != sorted.end()) std::rotate(sorted.begin(), chosen, chosen + 1);
  return sorted;
}

void PossibleMatchGenerator::SpawnTilesToMake3ForNeededColor(std::vector<Tiles>& tilesByColor) const {
  Tiles& needed = tilesByColor.front();
  const int color = needed.front()->tileColor;
  // Donors come from the larger groups first. A colour with one tile gets two more, and one with
  // three or more gets none.
  for (auto others = tilesByColor.begin() + 1; others != tilesByColor.end(); ++others)
    for (AbstractTile* tile : *others) {
      if (needed.size() >= 3) return;
      needed.push_back(&ReplaceTile(*tile, color, isBoardSetup));
      if (needed.back() != tile) OnNewTileSpawnedFromPossibleMatchGenerator(*needed.back());
      LogNote("[PossibleMatchGenerator] Creating needed color: {}", needed.back()->Object().name);
    }
}

// ---- Preparing the move ----

void PossibleMatchGenerator::SwitchTilesToGenerateMatch(const Tiles& tiles, const Location& location) const {
  for (Match3BoardPiece* slot : location.slots) {
    if (slot->Tile()->tileColor == tiles.front()->tileColor) continue;
    const auto distance = [&](const AbstractTile* tile) {
      // Tiles already in a slot come last, as taking one would open a gap. This slot lacks the
      // colour, so at most two of the three or more tiles are in slots and another is available.
      if (location.Holds(*tile)) return 3;
      // Use a tile on the target first. If it stayed there, the tiles would match before the player's move.
      if (tile->BoardPiece() == location.target) return 0;
      // A tile from the same island costs 1 and is preferred to one from elsewhere at 2, which
      // would bring in a colour from another area.
      return islands.AreBoardPiecesInSameIsland(PieceOf(*tile), *slot) ? 1 : 2;
    };
    // The tile's piece is read anew for each slot, because earlier switches have moved tiles.
    AbstractBoardPiece* source = (*std::ranges::min_element(tiles, {}, distance))->BoardPiece();
    board.SwitchTiles(*slot->Tile(), *source->Tile());
    source->ResetTilePosition();
    slot->ResetTilePosition();
  }
}

}  // namespace qv
