#include "debug/player/MoveJudge.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/cages/Cage.h"
#include "engine/moves/PossibleMatch.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/goals/TilesGoal.h"
#include "levelflow/pipes/PipeTile.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// What things are worth, in ordinary tiles.
constexpr float WANTED_TILE = 6;
constexpr float WANTED_OBSTACLE = 16;
constexpr float OBSTACLE = 4;
constexpr float FLOOR_LAYER = 10;
constexpr float CAGE_LIFE = 20;
constexpr float PIPE = 12;
constexpr float BELOW_CARGO = 14;
constexpr float NEAR_TARGET = 2;
constexpr float EACH_ROW_DOWN = 0.1f;  // more falls after a low match
constexpr float NEW_POWER_TILE = 12;   // for each tile above three

// In the order of TileMoveDirection.
constexpr BoardCoord SIDES[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};

int LayersAt(const BoardData& board, BoardCoord cell) {
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(board.At(cell));
  return piece ? piece->GetLayersLeft() : 0;
}

bool IsObstacle(const AbstractTile& tile) { return !tile.isTrigger && !tile.canBeTileMatched; }

// Coins find each other at the bottom.
bool IsCargo(const AbstractTile& tile) {
  const std::string& family = TileTypeAsset::Get().GetTileFamily(tile.tileType);
  return family == TileTypeAsset::FAMILY_DROPPER || family == "Coins";
}

}  // namespace

MoveJudge::MoveJudge(const BoardData& board, AbstractWinCondition& goals) : board(board) {
  for (AbstractWinCondition* goal : goals.GetWinConditions())
    if (const GoalData asked = goal->GetCondition().front(); !goal->IsConditionAchieved())
      for (const DestroyTilesPair* entry : asked.entries)
        if (entry->Pending() > 0 || entry->number == 0) wanted.push_back(entry);
  if (const auto* extender = board.Object().FindInTree<BoardExtenderController>();
      extender && extender->tilePair.Pending() > 0)
    wanted.push_back(&extender->tilePair);
  cages = board.Object().FindAllInTree<Cage>();

  for (BoardCoord cell; cell.row < board.numRows; ++cell.row)
    for (cell.col = 0; cell.col < board.numColumns; ++cell.col) {
      const AbstractTile* tile = TileAt(cell);
      if (tile && IsCargo(*tile))
        cargo.push_back(cell);
      else if (LayersAt(board, cell) > 0 || (tile && IsObstacle(*tile) && IsWanted(*tile)))
        targets.push_back(cell);
    }
}

std::vector<JudgedSwap> MoveJudge::Rank(const std::vector<PossibleMatch>& moves) const {
  auto swapOf = [](const PossibleMatch& move) {
    const BoardCoord from = move.toMoveTile->Position();
    return JudgedSwap{from, from + SIDES[static_cast<int>(move.directionToMove)]};
  };
  std::vector<JudgedSwap> swaps;
  for (const PossibleMatch& move : moves) {
    JudgedSwap swap = swapOf(move);
    // Both tiles may find a match.
    std::vector<const PossibleMatch*> both;
    for (const PossibleMatch& other : moves) {
      const JudgedSwap its = swapOf(other);
      if ((its.from == swap.from && its.to == swap.to) || (its.from == swap.to && its.to == swap.from))
        both.push_back(&other);
    }
    if (both.front() != &move) continue;
    swap.worth = WorthOf(swap, both);
    swaps.push_back(swap);
  }
  std::ranges::stable_sort(swaps, std::greater(), &JudgedSwap::worth);
  return swaps;
}

float MoveJudge::WorthOf(const JudgedSwap& swap, const std::vector<const PossibleMatch*>& moves) const {
  const AbstractTile *one = TileAt(swap.from), *other = TileAt(swap.to);
  if (other && other->tileType == TileKind::COLOR_BOMB) std::swap(one, other);
  Cells cleared, matched;
  float worth = 0;
  if (other && one->tileType == TileKind::COLOR_BOMB) {
    for (const AbstractTile* tile : board.GetAllTilesInBoard())
      if (tile->tileColor == other->tileColor || other->isTrigger) matched.insert(tile->Position());
  } else if (other && one->isTrigger && other->isTrigger) {
    ClearAround(swap.to, 2, 2, cleared);
  } else {
    for (const PossibleMatch* move : moves) {
      for (const Ref<AbstractTile>& tile : move->matcheableTiles) matched.insert(tile->Position());
      worth += NEW_POWER_TILE * std::max(0.0f, static_cast<float>(move->matcheableTiles.size()) - 3);
    }
  }
  for (const BoardCoord cell : matched) Clear(cell, cleared);

  // A tile that is moved goes from the other one's cell.
  auto swapped = [&](BoardCoord cell) {
    return cell == swap.from ? swap.to : cell == swap.to ? swap.from : cell;
  };
  Cells hit = cleared;
  for (const BoardCoord cell : matched)
    for (const BoardCoord side : SIDES)
      if (const AbstractTile* beside = TileAt(swapped(cell) + side); beside && IsObstacle(*beside))
        hit.insert(beside->Position());
  for (const Cage* cage : cages) {
    const auto touches = [&](BoardCoord cell) {
      return std::ranges::any_of(SIDES, [&](BoardCoord side) {
        const AbstractBoardPiece* beside = board.Find(swapped(cell) + side);
        return beside && cage->Covers(*beside);
      });
    };
    if (std::ranges::any_of(matched, touches)) worth += CAGE_LIFE;
  }
  for (const BoardCoord cell : cleared) worth += WorthOfClearing(swapped(cell));
  for (const BoardCoord cell : hit)
    if (const AbstractTile* tile = TileAt(cell)) worth += WorthOfHitting(*tile);
  return worth;
}

void MoveJudge::Clear(BoardCoord cell, Cells& cleared) const {
  const AbstractTile* tile = TileAt(cell);
  if (!tile || !tile->Can(TileAbility::BE_DESTROYED) || !cleared.insert(cell).second) return;
  if (tile->tileType == TileKind::HORIZONTAL)
    ClearAround(cell, 0, board.numColumns, cleared);
  else if (tile->tileType == TileKind::VERTICAL)
    ClearAround(cell, board.numRows, 0, cleared);
  else if (tile->isTrigger)
    ClearAround(cell, 1, 1, cleared);
}

void MoveJudge::ClearAround(BoardCoord centre, int rows, int columns, Cells& cleared) const {
  for (int down = -rows; down <= rows; ++down)
    for (int right = -columns; right <= columns; ++right) Clear(centre + BoardCoord{down, right}, cleared);
}

float MoveJudge::WorthOfClearing(BoardCoord cell) const {
  if (!cell.IsValid(board.numColumns, board.numRows)) return 0;
  float worth = EACH_ROW_DOWN * static_cast<float>(cell.row);
  if (LayersAt(board, cell) > 0) worth += FLOOR_LAYER;
  for (const BoardCoord load : cargo)
    if (load.col == cell.col && load.row < cell.row) worth += BELOW_CARGO;
  float nearness = 0;
  for (const BoardCoord target : targets) {
    const int way = 1 + std::abs(target.row - cell.row) + std::abs(target.col - cell.col);
    nearness = std::max(nearness, NEAR_TARGET / static_cast<float>(way));
  }
  return worth + nearness;
}

float MoveJudge::WorthOfHitting(const AbstractTile& tile) const {
  if (IsCargo(tile)) return 0;
  if (dynamic_cast<const PipeTile*>(&tile)) return PIPE;
  if (IsObstacle(tile)) return IsWanted(tile) ? WANTED_OBSTACLE : tile.isDestructible ? OBSTACLE : 0;
  // What can be matched but not moved is held by something that the match will hit.
  return (IsWanted(tile) ? WANTED_TILE : 1) + (tile.IsUserMoveable() ? 0 : OBSTACLE);
}

bool MoveJudge::IsWanted(const AbstractTile& tile) const {
  return std::ranges::any_of(wanted,
                             [&](auto* entry) { return entry->Matches(tile.tileType, tile.tileColor); });
}

const AbstractTile* MoveJudge::TileAt(BoardCoord cell) const {
  const AbstractBoardPiece* piece = cell.IsValid(board.numColumns, board.numRows) ? board.At(cell) : nullptr;
  return piece ? piece->Tile() : nullptr;
}

}  // namespace qv
