/*
 * Gives each possible swap on a board a worth and ranks the swaps by it. The constructor notes
 * what the goals want and where it lies; Rank then merges moves that share a swap, and WorthOf
 * collects the affected cells and adds up their worth. Cells named cleared, matched and hit are
 * positions before the swap, while places are positions after it. Positions are noted once and
 * entries are kept as pointers, so a judge needs its board and goals alive and should be made anew
 * when the board has changed.
 */
#include "levelflow/hints/MoveJudge.h"

#include <algorithm>
#include <functional>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/blockers/QuickSandBlockerTile.h"
#include "engine/cages/Cage.h"
#include "engine/floors/BurriedSymbol.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/moves/PossibleMatch.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/goals/TilesGoal.h"
#include "levelflow/pipes/PipeTile.h"
#include "levelflow/targets/BoardSearches.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// What things are worth, in ordinary tiles.
constexpr float WANTED_TILE = 6;
constexpr float RECIPE_TILE = 2.5f;
constexpr float CHARACTER_HIT = 8;
constexpr float WANTED_OBSTACLE = 16;
constexpr float OBSTACLE = 4;
constexpr float FLOOR_LAYER = 10;
constexpr float CAGE_LIFE = 20;
constexpr float PIPE = 12;
constexpr float BELOW_CARGO = 14;
constexpr float NEAR_TARGET = 2;
// Mostly settles near ties: in row 8 it adds 0.8 to a cell, less than the 1 that a plain tile is
// worth.
constexpr float EACH_ROW_DOWN = 0.1f;  // more falls after a low match
constexpr float NEW_POWER_TILE = 12;   // for each tile above three
// Far above the other weights, so that a winning swap normally comes first.
constexpr float WIN = 1000;

constexpr std::size_t COINS_TO_LINK = 3;

// In the order of TileMoveDirection.
constexpr BoardCoord SIDES[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};

JudgedSwap SwapOf(const PossibleMatch& move) {
  const BoardCoord from = move.toMoveTile->Position();
  // The direction is used as an index into SIDES, so the two orders must stay the same. Direction
  // 1 from row 4, column 3 leads to row 3, column 3.
  return {from, from + SIDES[static_cast<int>(move.directionToMove)]};
}

// Either tile may be the one that is moved.
bool IsSameSwap(const JudgedSwap& one, const JudgedSwap& other) {
  return (one.from == other.from && one.to == other.to) || (one.from == other.to && one.to == other.from);
}

// A tile that is moved goes from the other one's cell.
BoardCoord Swapped(const JudgedSwap& swap, BoardCoord cell) {
  // Works in both directions, as it is its own inverse. For a swap of (2,3) and (2,4) it turns
  // either cell into the other and leaves all the rest alone.
  return cell == swap.from ? swap.to : cell == swap.to ? swap.from : cell;
}

int LayersAt(const BoardData& board, BoardCoord cell) {
  // The cell must be on the board; WorthOfClearing and Wins test that before they get here. A
  // piece of another kind has no layers.
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(board.At(cell));
  return piece ? piece->GetLayersLeft() : 0;
}

bool IsObstacle(const AbstractTile& tile) { return !tile.isTrigger && !tile.canBeTileMatched; }

bool IsCoin(const AbstractTile& tile) { return TileTypeAsset::Get().GetTileFamily(tile.tileType) == "Coins"; }

// Coins find each other at the bottom.
bool IsCargo(const AbstractTile& tile) {
  return IsCoin(tile) || TileTypeAsset::Get().GetTileFamily(tile.tileType) == TileTypeAsset::FAMILY_DROPPER;
}

bool IsAmong(const std::vector<const DestroyTilesPair*>& entries, const AbstractTile& tile) {
  return std::ranges::any_of(entries,
                             [&](auto* entry) { return entry->Matches(tile.tileType, tile.tileColor); });
}

}  // namespace

MoveJudge::MoveJudge(const BoardData& board, AbstractWinCondition& goals) : board(board) {
  for (AbstractWinCondition* goal : goals.GetWinConditions()) {
    // Goals already achieved add nothing, so swaps gain no worth from them.
    if (goal->IsConditionAchieved()) continue;
    if (!goal->CollectsTiles()) {
      const ObjectiveStatus left = goal->GetWinConditionStatus().front();
      // Floors are only counted here; where they lie is found cell by cell through HasWantedFloor.
      // Any other goal that doesn't collect tiles can't be foreseen, so Wins then stays false for
      // the whole judge.
      if (left.boardPieceType == &InfoOf<LayeredBoardPiece>())
        wantedFloors += left.remaining;
      else
        canSeeWin = false;
    }
    // The GoalData is a temporary copy, but its entries point to those of the goal, so they may be
    // kept. A sequential goal offers only its current entry.
    const GoalData asked = goal->GetCondition().front();
    for (const DestroyTilesPair* entry : asked.entries)
      if (entry->Pending() > 0 || entry->number == 0) wanted.push_back(entry);
  }
  // The extender's entry joins the wanted ones, so its tiles gain worth, and Wins asks for it as
  // well.
  if (const auto* extender = board.Object().FindInTree<BoardExtenderController>();
      extender && extender->tilePair.Pending() > 0)
    wanted.push_back(&extender->tilePair);
  cages = board.Object().FindAllInTree<Cage>();
  NoteCharacters();
  // Must run before the loop below, because HasWantedFloor reads overSymbols.
  NoteSymbols();

  for (BoardCoord cell; cell.row < board.numRows; ++cell.row)
    for (cell.col = 0; cell.col < board.numColumns; ++cell.col) {
      const AbstractTile* tile = TileAt(cell);
      // Cargo is tested first, so a cell with cargo on a wanted floor goes to cargo and not to
      // targets.
      if (tile && IsCargo(*tile))
        cargo.push_back(cell);
      else if (HasWantedFloor(cell) || (tile && IsObstacle(*tile) && IsWanted(*tile)))
        targets.push_back(cell);
    }
}

void MoveJudge::NoteCharacters() {
  for (const DestroyTilesPair* recipe : CollectRecipeAISearch::Recipes()) recipes.push_back(recipe);
  // Recipe tiles rank below wanted ones: WorthOfHitting looks at recipes only when a tile is not
  // wanted.
  OnFoesWanted(recipes);
  AbstractAISearch::Pieces pieces;
  CharacterAISearch::OnCharactersWanted(pieces);
  for (const auto& piece : pieces)
    if (piece) characters.insert(piece->BoardPosition());
}

void MoveJudge::NoteSymbols() {
  // If this finds even one floor, HasWantedFloor ignores all floors that cover no symbol.
  for (const BurriedSymbol* symbol : board.Object().FindAllInTree<BurriedSymbol>())
    for (const LayeredBoardPiece* floor : symbol->PendingPieces()) overSymbols.insert(floor->BoardPosition());
}

std::vector<JudgedSwap> MoveJudge::Rank(const std::vector<PossibleMatch>& moves) const {
  std::vector<JudgedSwap> swaps;
  for (const PossibleMatch& move : moves) {
    JudgedSwap swap = SwapOf(move);
    // Both tiles may find a match.
    std::vector<const PossibleMatch*> both;
    for (const PossibleMatch& other : moves)
      if (IsSameSwap(SwapOf(other), swap)) both.push_back(&other);
    // A swap is judged only at the first move that stands for it. If move A goes from (2,3) to
    // (2,4) and move B goes back, both holds A and B each time, so B is skipped. The list includes
    // the move itself and is never empty.
    if (both.front() != &move) continue;
    swap.worth = WorthOf(swap, both);
    swaps.push_back(swap);
  }
  // Swaps of equal worth keep the order of the moves, so the same input gives the same ranking.
  std::ranges::stable_sort(swaps, std::greater(), &JudgedSwap::worth);
  return swaps;
}

PossibleMatch MoveJudge::BestOf(const std::vector<PossibleMatch>& moves) const {
  const JudgedSwap best = Rank(moves).front();
  const auto isBest = [&](const PossibleMatch& move) { return IsSameSwap(SwapOf(move), best); };
  // A copy, so that tiles can be added without changing the caller's moves. It keeps the tile and
  // direction of the first move for this swap.
  PossibleMatch found = *std::ranges::find_if(moves, isBest);
  // Adds what the opposite move matches and skips tiles already listed, including those of the
  // first move itself.
  for (const PossibleMatch& move : moves)
    if (isBest(move))
      for (const Ref<AbstractTile>& tile : move.matcheableTiles)
        if (std::ranges::count(found.matcheableTiles, tile) == 0) found.matcheableTiles.push_back(tile);
  return found;
}

float MoveJudge::WorthOf(const JudgedSwap& swap, const std::vector<const PossibleMatch*>& moves) const {
  const AbstractTile *one = TileAt(swap.from), *other = TileAt(swap.to);
  // Afterwards a lone colour bomb is in one, so a single test below covers both directions. Only
  // the pointers change places; the cells of the swap stay as they are.
  if (other && other->tileType == TileKind::COLOR_BOMB) std::swap(one, other);
  Cells cleared, matched;
  float worth = 0;
  if (other && one->tileType == TileKind::COLOR_BOMB) {
    // The bomb takes the tiles of its partner's colour, or the whole board if the partner is a
    // power tile.
    for (const AbstractTile* tile : board.GetAllTilesInBoard())
      if (tile->tileColor == other->tileColor || other->isTrigger) matched.insert(tile->Position());
  } else if (other && one->isTrigger && other->isTrigger) {
    // Two power tiles clear 5 by 5 cells around the swap's end. Nothing is added to matched, so
    // this case brings no hits beside a match and touches no cage.
    ClearAround(swap.to, 2, 2, cleared);
  } else {
    for (const PossibleMatch* move : moves) {
      for (const Ref<AbstractTile>& tile : move->matcheableTiles) matched.insert(tile->Position());
      // Counted for each move by itself: 5 matched tiles add 24, while moves of 3 and 4 tiles add
      // 0 and 12.
      worth += NEW_POWER_TILE * std::max(0.0f, static_cast<float>(move->matcheableTiles.size()) - 3);
    }
  }
  for (const BoardCoord cell : matched) Clear(cell, cleared);

  const auto swapped = [&](BoardCoord cell) { return Swapped(swap, cell); };
  // Starts from the cleared cells and adds characters and obstacles beside a match. Cells reached
  // only by a blast don't pass the hit on to their neighbours.
  Cells hit = cleared;
  for (const BoardCoord cell : matched)
    for (const BoardCoord side : SIDES) {
      // The neighbours are taken from where the tile will lie. In a swap of (2,3) and (2,4), a
      // matched tile now at (2,3) hits what is around (2,4).
      const BoardCoord beside = swapped(cell) + side;
      if (characters.contains(beside) || (TileAt(beside) && IsObstacle(*TileAt(beside)))) hit.insert(beside);
    }
  for (const Cage* cage : cages) {
    const auto touches = [&](BoardCoord cell) {
      return std::ranges::any_of(SIDES, [&](BoardCoord side) {
        const AbstractBoardPiece* beside = board.Find(swapped(cell) + side);
        return beside && cage->Covers(*beside);
      });
    };
    // A cage counts once, however many matched tiles touch it.
    if (std::ranges::any_of(matched, touches)) worth += CAGE_LIFE;
  }
  worth += WorthOfLinkedCoins(swap);

  Cells places;
  // Floors, rows and cargo are judged by where the tiles vanish after the swap. The tiles
  // themselves are judged below by their present cells, where TileAt finds them.
  for (const BoardCoord cell : cleared) places.insert(swapped(cell));
  for (const BoardCoord cell : places) worth += WorthOfClearing(cell);
  for (const BoardCoord cell : hit)
    if (characters.contains(cell))
      worth += CHARACTER_HIT;
    else if (const AbstractTile* tile = TileAt(cell))
      worth += WorthOfHitting(*tile);
  return Wins(hit, places) ? worth + WIN : worth;
}

// Those that come to lie side by side are collected.
float MoveJudge::WorthOfLinkedCoins(const JudgedSwap& swap) const {
  Cells linked;
  const std::function<void(BoardCoord)> link = [&](BoardCoord cell) {
    // Here cell is a position after the swap, and Swapped finds the tile that will lie there.
    const AbstractTile* tile = TileAt(Swapped(swap, cell));
    // The insert fails for a cell already seen, which ends the recursion; the edge of the board
    // ends it too, as TileAt gives null there.
    if (!tile || !IsCoin(*tile) || !linked.insert(cell).second) return;
    for (const BoardCoord side : SIDES) link(cell + side);
  };
  // The two ends are neighbours, so coins on both form one group and one set is enough. Three
  // linked coins give 3 * 16 = 48, two give nothing.
  for (const BoardCoord end : {swap.from, swap.to}) link(end);
  return linked.size() >= COINS_TO_LINK ? WANTED_OBSTACLE * static_cast<float>(linked.size()) : 0;
}

void MoveJudge::Clear(BoardCoord cell, Cells& cleared) const {
  const AbstractTile* tile = TileAt(cell);
  // The cell is inserted before its blast spreads, so two power tiles within reach of each other
  // don't set each other off forever.
  if (!tile || !tile->Can(TileAbility::BE_DESTROYED) || !cleared.insert(cell).second) return;
  // A full board width to either side covers the row from any column, and cells beyond the edge
  // are dropped. Power tiles that are not line tiles fall through to the last case and clear 3 by
  // 3 cells.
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
  float worth = EACH_ROW_DOWN * static_cast<float>(cell.row) + WorthToCargo(cell);
  if (HasWantedFloor(cell)) worth += FLOOR_LAYER;
  float nearness = 0;
  for (const BoardCoord target : targets) {
    // Only the nearest target counts, so many distant ones don't add up. A cell on the target
    // gives 2, one beside it 1, and one three steps away 0.5.
    const int way = 1 + std::abs(target.row - cell.row) + std::abs(target.col - cell.col);
    nearness = std::max(nearness, NEAR_TARGET / static_cast<float>(way));
  }
  return worth + nearness;
}

float MoveJudge::WorthOfHitting(const AbstractTile& tile) const {
  // The order of these cases matters, as the first that fits decides. Cargo gains nothing from
  // being hit; its worth comes from linking coins or from clearing below it.
  if (IsCargo(tile)) return 0;
  if (dynamic_cast<const PipeTile*>(&tile)) return PIPE;
  if (IsObstacle(tile) && IsWanted(tile)) return WANTED_OBSTACLE;
  // An obstacle below cargo holds it up: with two loads above it in the column it is worth 4 + 2 *
  // 14 = 32. One that can't be destroyed is worth nothing.
  if (IsObstacle(tile)) return tile.isDestructible ? OBSTACLE + WorthToCargo(tile.Position()) : 0;
  // A wanted tile with a tileValue of 2 gives 12, a recipe tile 2.5 and any other 1.
  const float own = IsWanted(tile)           ? WANTED_TILE * static_cast<float>(tile.tileValue)
                    : IsAmong(recipes, tile) ? RECIPE_TILE
                                             : 1;
  // What can be matched but not moved is held by something that the match will hit.
  return own + (tile.IsUserMoveable() ? 0 : OBSTACLE);
}

bool MoveJudge::IsWanted(const AbstractTile& tile) const {
  // Quicksand is worth the crate in it.
  if (dynamic_cast<const QuickSandBlockerTile*>(&tile))
    return std::ranges::any_of(wanted, [](auto* entry) { return !entry->isByColor; });
  return IsAmong(wanted, tile);
}

bool MoveJudge::Wins(const Cells& hit, const Cells& places) const {
  const auto isDone = [&](const DestroyTilesPair* entry) {
    // Counts tiles, not their tileValue, and one tile may serve several entries. Cargo is left out
    // because a hit doesn't collect it.
    return entry->Pending() <= std::ranges::count_if(hit, [&](BoardCoord cell) {
             const AbstractTile* tile = TileAt(cell);
             return tile && !IsCargo(*tile) && entry->Matches(tile->tileType, tile->tileColor);
           });
  };
  const auto isLastLayer = [&](BoardCoord cell) {
    // Only a floor on its last layer is finished by this swap; one with two layers left doesn't
    // count.
    return cell.IsValid(board.numColumns, board.numRows) && LayersAt(board, cell) == 1;
  };
  // If nothing is wanted any more, this holds for every swap, which adds the same bonus to all and
  // leaves their order unchanged.
  return canSeeWin && std::ranges::all_of(wanted, isDone) &&
         std::ranges::count_if(places, isLastLayer) >= wantedFloors;
}

float MoveJudge::WorthToCargo(BoardCoord cell) const {
  // Rows count downwards, so a smaller row is higher up. With cargo in rows 1 and 5 of a column,
  // clearing row 6 gives 28 and clearing row 4 gives 14.
  const auto isAbove = [&](BoardCoord load) { return load.col == cell.col && load.row < cell.row; };
  return BELOW_CARGO * static_cast<float>(std::ranges::count_if(cargo, isAbove));
}

// A rival's land is a floor too. Of sand only that counts which covers a symbol.
bool MoveJudge::HasWantedFloor(BoardCoord cell) const {
  return overSymbols.empty() ? LayersAt(board, cell) > 0 : overSymbols.contains(cell);
}

const AbstractTile* MoveJudge::TileAt(BoardCoord cell) const {
  // Checks the range before asking the board, so callers may step over the edge and get null, as
  // they do for a cell without a tile.
  const AbstractBoardPiece* piece = cell.IsValid(board.numColumns, board.numRows) ? board.At(cell) : nullptr;
  return piece ? piece->Tile() : nullptr;
}

}  // namespace qv
