/*
 * Estimates what a swap would do to the board and sorts the possible swaps by their worth. The
 * constructor surveys the board once and notes unmet goals, characters, symbols and cells worth
 * aiming at. Rank then merges matches that belong to the same swap, asks SwapOutcome what is hit,
 * moved and destroyed, and adds up ratings, with a large bonus if the goals seem to be met. The
 * judge keeps a reference to the board and pointers to its goals, so it describes one moment and
 * has to be built anew after a move.
 */
#include "debug/player/MoveJudge.h"

#include <algorithm>
#include <functional>
#include <unordered_map>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "engine/blockers/QuickSandBlockerTile.h"
#include "engine/cages/Cage.h"
#include "engine/collecting/DropTile.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "engine/floors/BurriedSymbol.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/moves/PossibleMatch.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/pipes/PipeTile.h"
#include "levelflow/targets/BoardSearches.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Ratings, relative to an ordinary tile, which counts as 1.
constexpr float WANTED_TILE = 6;
constexpr float RECIPE_TILE = 2.5f;
constexpr float CHARACTER_HIT = 8;
constexpr float WANTED_OBSTACLE = 16;
constexpr float OBSTACLE = 4;
constexpr float FLOOR_LAYER = 10;
constexpr float CAGE_LIFE = 20;
constexpr float PIPE = 12;
constexpr float CAPSULE_STEP = 14;  // for each cell that a capsule moves towards its exit
constexpr float CAPSULE_OUT = 16;
constexpr float LINKED_COIN = 40;
constexpr float COIN_STEP = 14;  // for each row that a coin falls, because coins meet at the bottom
constexpr float NEAR_TARGET = 2;
constexpr float EACH_ROW_DOWN = 0.1f;  // a match further down makes more tiles fall
constexpr float NEW_POWER_TILE = 12;   // for each matched tile beyond the third
constexpr float WANTED_POWER_TILE = 16;
// Far above the other ratings, so a winning swap normally comes first, while the remaining points
// still order several winning swaps.
constexpr float WIN = 1000;

JudgedSwap SwapOf(const PossibleMatch& move) {
  // The direction serves as an index into SIDES, so the two orders have to agree.
  const BoardCoord from = move.toMoveTile->Position();
  return {from, from + SwapOutcome::SIDES[static_cast<int>(move.directionToMove)]};
}

// Whether the two swaps exchange the same tiles, regardless of which one is moved.
bool IsSameSwap(const JudgedSwap& one, const JudgedSwap& other) {
  return (one.from == other.from && one.to == other.to) || (one.from == other.to && one.to == other.from);
}

int LayersAt(const BoardData& board, BoardCoord cell) {
  // Casting a null pointer gives null again, so a cell without a piece has 0 layers, like a piece
  // of another type.
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(board.At(cell));
  return piece ? piece->GetLayersLeft() : 0;
}

bool IsObstacle(const AbstractTile& tile) { return !tile.isTrigger && !tile.canHaveColor; }

bool IsAmong(const std::vector<const DestroyTilesPair*>& entries, const AbstractTile& tile) {
  return std::ranges::any_of(entries,
                             [&](auto* entry) { return entry->Matches(tile.tileType, tile.tileColor); });
}

// Returns the number of cells that a capsule falls from this piece until it leaves the board or is stopped.
int WayOut(const DropTile& capsule, const Match3BoardPiece* piece) {
  // Follows the links along which tiles fall instead of counting rows. The result is 0 if the
  // first piece already collects the capsule, and 2 if the exit is two links further on. The limit
  // of 99 ends the loop even if links form a circle.
  int way = 0;
  for (; piece && !capsule.IsCollectedOn(*piece) && way < 99; piece = piece->BottomLink()) ++way;
  return way;
}

// Returns the type of power tile that a match creates, based on its longest lines. The rules are in
// data/PossibleCombinations.
int PowerTileOf(const SwapOutcome::Cells& match) {
  std::ptrdiff_t longestRow = 0, longestColumn = 0;
  // For each cell, counts the cells of the match in its row and in its column. A row of four gives
  // 4 and 1, a square of four gives 2 and 2, and a T of five cells gives 3 and 3.
  for (const BoardCoord cell : match) {
    longestRow = std::max(longestRow, std::ranges::count(match, cell.row, &BoardCoord::row));
    longestColumn = std::max(longestColumn, std::ranges::count(match, cell.col, &BoardCoord::col));
  }
  // The order of these checks matters. Five in a line make a colour bomb even if they also cross
  // another line, and a T with 3 and 3 becomes a bomb. The square, with 2 and 2, passes the checks
  // for lines and ends as a crystal bomb.
  if (match.size() < 4) return TileKind::NORMAL;
  if (std::max(longestRow, longestColumn) > 4) return TileKind::COLOR_BOMB;
  if (std::min(longestRow, longestColumn) > 2) return TileKind::BOMB;
  if (longestRow == 4) return TileKind::VERTICAL;
  return longestColumn == 4 ? TileKind::HORIZONTAL : TileKind::CRYSTAL_BOMB;
}

}  // namespace

// NoteTargets must come last, because it asks IsWanted and HasWantedFloor, which rely on what
// NoteGoals and NoteSymbols have stored.
MoveJudge::MoveJudge(const BoardData& board, AbstractWinCondition& goals) : board(board) {
  NoteGoals(goals);
  NoteCharacters();
  NoteSymbols();
  NoteTargets();
}

// ---- Analysing the board ----

void MoveJudge::NoteGoals(AbstractWinCondition& goals) {
  for (AbstractWinCondition* goal : goals.GetWinConditions()) {
    if (goal->IsConditionAchieved()) continue;
    // The first entry stands for the whole goal, here and for the condition below, so neither list
    // may be empty.
    const ObjectiveStatus left = goal->GetWinConditionStatus().front();
    wantsFloors |= left.boardPieceType != nullptr;
    // Wins can check layered floors and tiles. A single unmet goal of another kind makes a
    // prediction impossible and switches it off for the whole judge.
    if (left.boardPieceType == &InfoOf<LayeredBoardPiece>())
      floorsLeft += left.remaining;
    else if (!goal->CollectsTiles() && !dynamic_cast<const WinDestroyTiles*>(goal))
      canSeeWin = false;
    const GoalData asked = goal->GetCondition().front();
    // An entry whose number is 0 is kept whatever is pending, so its tiles are still rated as
    // wanted.
    for (const DestroyTilesPair* entry : asked.entries)
      if (entry->Pending() > 0 || entry->number == 0) wanted.push_back(entry);
  }
  // The extender's pair is not among the goals, but it joins them here. Its tiles get the higher
  // rating, and Wins requires it to be fulfilled too.
  if (const auto* extender = board.Object().FindInTree<BoardExtenderController>();
      extender && extender->tilePair.Pending() > 0)
    wanted.push_back(&extender->tilePair);
}

void MoveJudge::NoteCharacters() {
  // Kept apart from the wanted entries: a match with this list raises an ordinary tile from 1 to
  // 2.5 instead of 6, and Wins ignores it.
  for (const DestroyTilesPair* recipe : CollectRecipeAISearch::Recipes()) recipes.push_back(recipe);
  for (const auto* life : World::Current().FindAll<CharacterDestroyTilesCondition>())
    if (life->CanBeLost()) recipes.push_back(&life->tilePair);
  AbstractAISearch::Pieces pieces;
  CharacterAISearch::OnCharactersWanted(pieces);
  // A character that covers several cells has a separate piece outside the board, with the tile that all its
  // cells share. Therefore, compare the tiles as well.
  const auto isCharacter = [&](const AbstractBoardPiece* place) {
    return std::ranges::any_of(pieces, [&](const AbstractBoardPiece* piece) {
      return piece && (piece == place || (piece->Tile() && piece->Tile() == place->Tile()));
    });
  };
  // Positions are stored for each cell, so a character that covers two by two cells adds four of
  // them.
  for (const AbstractBoardPiece* place : board.GetAllPiecesInBoard())
    if (isCharacter(place)) characters.insert(place->BoardPosition());
}

void MoveJudge::NoteSymbols() {
  for (const BurriedSymbol* symbol : board.Object().FindAllInTree<BurriedSymbol>())
    for (const LayeredBoardPiece* floor : symbol->PendingPieces()) overSymbols.insert(floor->BoardPosition());
}

void MoveJudge::NoteTargets() {
  cages = board.Object().FindAllInTree<Cage>();
  if (const auto* bank = board.Object().FindInTree<QVConnectionSpawner>())
    coinsToLink = bank->minTilesToDestroy;
  std::vector<BoardCoord> wantedTiles;
  for (const AbstractBoardPiece* piece : board.GetAllPiecesInBoard()) {
    const BoardCoord cell = piece->BoardPosition();
    const AbstractTile* tile = piece->Tile();
    // A cell goes into one list at most, and the order of the checks decides which. Capsules and
    // coins come first, because they are rated by where they land, so a capsule on a wanted floor
    // is not a target.
    const bool isWanted = tile && IsWanted(*tile);
    if (isWanted && dynamic_cast<const DropTile*>(tile))
      capsules.push_back(cell);
    else if (isWanted && dynamic_cast<const QVConnectionTile*>(tile))
      coins.push_back(cell);
    else if (HasWantedFloor(cell) || (isWanted && IsObstacle(*tile)))
      targets.push_back(cell);
    else if (isWanted)
      wantedTiles.push_back(cell);
  }
  // Targets come first, then the cells below capsules, and other wanted tiles last. The cell below
  // is listed instead of the capsule's own, because clearing it lets the capsule sink.
  crystalTargets = targets;
  for (const BoardCoord cell : capsules)
    if (const Match3BoardPiece* below = dynamic_cast<const Match3BoardPiece&>(*board.At(cell)).BottomLink())
      crystalTargets.push_back(below->BoardPosition());
  crystalTargets.insert(crystalTargets.end(), wantedTiles.begin(), wantedTiles.end());
}

bool MoveJudge::IsWanted(const AbstractTile& tile) const {
  // Quicksand hides a crate, so it counts as wanted if the goal asks for a type of tile instead of a colour.
  if (dynamic_cast<const QuickSandBlockerTile*>(&tile))
    return std::ranges::any_of(wanted, [](auto* entry) { return !entry->isByColor; });
  return IsAmong(wanted, tile);
}

// A rival's territory also counts as a floor. Sand counts only where it covers a symbol.
bool MoveJudge::HasWantedFloor(BoardCoord cell) const {
  // A cell over a symbol counts even if none of the goals asks for floors.
  return overSymbols.contains(cell) || (wantsFloors && LayersAt(board, cell) > 0);
}

// ---- Rating the moves ----

std::vector<JudgedSwap> MoveJudge::Rank(const std::vector<PossibleMatch>& moves) const {
  std::vector<JudgedSwap> swaps;
  for (const PossibleMatch& move : moves) {
    JudgedSwap swap = SwapOf(move);
    // Both tiles of a swap may form a match. In that case, there are two moves for the same swap, so rate
    // them together.
    std::vector<const PossibleMatch*> both;
    for (const PossibleMatch& other : moves)
      if (IsSameSwap(SwapOf(other), swap)) both.push_back(&other);
    // The list contains the move itself, so it has a front. The first match of a swap rates the
    // whole swap and later ones are skipped, which keeps duplicates out of the result.
    if (both.front() != &move) continue;
    swap.worth = WorthOf(swap, both);
    swaps.push_back(swap);
  }
  // A stable sort leaves swaps of equal worth in the order in which they were found, so the same
  // moves give the same ranking.
  std::ranges::stable_sort(swaps, std::greater(), &JudgedSwap::worth);
  return swaps;
}

float MoveJudge::WorthOf(const JudgedSwap& swap, const std::vector<const PossibleMatch*>& moves) const {
  const SwapOutcome outcome(board, swap.from, swap.to, moves, crystalTargets);
  // The ratings of capsules and coins fill this list with the tiles they expect to be collected,
  // so Wins has to be asked after them.
  Tiles collected;
  float worth = WorthOfCapsules(outcome, collected) + WorthOfCoins(outcome, collected) +
                WorthOfCagesAndCharacters(outcome);
  for (const PossibleMatch* move : moves) worth += WorthOfPowerTileFrom(*move, outcome);
  for (const BoardCoord cell : outcome.Hit()) worth += WorthOfHitting(cell, outcome);
  return Wins(outcome, collected) ? worth + WIN : worth;
}

float MoveJudge::WorthOfPowerTileFrom(const PossibleMatch& move, const SwapOutcome& outcome) const {
  Cells match;
  // The shape is measured after the swap. At its old position, the moved tile would lie outside
  // the line that it completes.
  for (const Ref<AbstractTile>& tile : move.matcheableTiles) match.insert(outcome.PlaceOf(tile->Position()));
  const int made = PowerTileOf(match);
  if (made == TileKind::NORMAL) return 0;
  const bool isWanted =
      std::ranges::any_of(wanted, [&](auto* entry) { return !entry->isByColor && entry->tileType == made; });
  // A match of four adds 12 and one of five 24, plus 16 if a goal asks for this power tile.
  // Smaller matches have returned above, so the unsigned subtraction can't wrap around.
  return NEW_POWER_TILE * static_cast<float>(match.size() - 3) + (isWanted ? WANTED_POWER_TILE : 0);
}

float MoveJudge::WorthOfHitting(BoardCoord cell, const SwapOutcome& outcome) const {
  const AbstractTile& tile = *outcome.TileAt(cell);
  float nearness = 0;
  for (const BoardCoord target : targets) {
    // Adding 1 avoids a division by zero on the target itself, which gives 2. Two cells away, the
    // result is about 0.67. The nearest target alone counts, so a cluster of targets doesn't add
    // up.
    const int way = 1 + std::abs(target.row - cell.row) + std::abs(target.col - cell.col);
    nearness = std::max(nearness, NEAR_TARGET / static_cast<float>(way));
  }
  // Blockers protect the floor below them.
  const bool clearsFloor = HasWantedFloor(cell) && !dynamic_cast<const BlockerTile*>(&tile);
  // Pipes give extra moves only if they are matched.
  const bool isPipe = dynamic_cast<const PipeTile*>(&tile);
  // A pipe that is hit without being matched adds nothing of its own unless it is wanted, but its
  // place on the board still counts.
  const float own = !isPipe                                              ? WorthOfTile(tile)
                    : outcome.Matched().contains(cell) || IsWanted(tile) ? PIPE
                                                                         : 0;
  return own + nearness + EACH_ROW_DOWN * static_cast<float>(cell.row) + (clearsFloor ? FLOOR_LAYER : 0);
}

float MoveJudge::WorthOfTile(const AbstractTile& tile) const {
  if (IsObstacle(tile)) return IsWanted(tile) ? WANTED_OBSTACLE : OBSTACLE;
  if (tile.isTrigger && IsWanted(tile)) return WANTED_POWER_TILE;
  // A wanted tile with a value of 2 is rated 12, and 16 if it can't be moved. Being wanted takes
  // precedence over being part of a recipe, so the two ratings don't add up.
  const float own = IsWanted(tile)           ? WANTED_TILE * static_cast<float>(tile.tileValue)
                    : IsAmong(recipes, tile) ? RECIPE_TILE
                                             : 1;
  // A tile that can be matched but not moved is held by an obstacle. Add the obstacle's value, because the
  // match also hits it.
  return own + (tile.IsUserMoveable() ? 0 : OBSTACLE);
}

float MoveJudge::WorthOfCagesAndCharacters(const SwapOutcome& outcome) const {
  Cells beside;
  // The neighbours may be matched cells themselves or lie outside the board. The null check below
  // and the lookup among the characters' cells cope with both.
  for (const BoardCoord cell : outcome.Matched())
    for (const BoardCoord side : SwapOutcome::SIDES) beside.insert(cell + side);
  const auto losesLife = [&](const Cage* cage) {
    const auto isCovered = [&](BoardCoord cell) {
      const AbstractBoardPiece* piece = board.Find(cell);
      return piece && cage->Covers(*piece);
    };
    return std::ranges::any_of(beside, isCovered) || std::ranges::any_of(outcome.Swept(), isCovered);
  };
  const auto isCharacter = [this](BoardCoord cell) { return characters.contains(cell); };
  // A cage counts once, however many of its cells are touched, but a character counts for each of
  // its cells beside the match. One cage and two cells of a character give 20 + 16 = 36.
  return CAGE_LIFE * static_cast<float>(std::ranges::count_if(cages, losesLife)) +
         CHARACTER_HIT * static_cast<float>(std::ranges::count_if(beside, isCharacter));
}

float MoveJudge::WorthOfCapsules(const SwapOutcome& outcome, Tiles& collected) const {
  int steps = 0;
  for (const BoardCoord cell : capsules) {
    const auto& capsule = dynamic_cast<const DropTile&>(*TileAt(cell));
    const int wayLeft = WayOut(capsule, outcome.LandingOf(outcome.PlaceOf(cell)));
    // A capsule that was 5 cells from its exit and is 2 away after falling adds 3 steps, which are
    // worth 42.
    steps += WayOut(capsule, dynamic_cast<const Match3BoardPiece*>(board.At(cell))) - wayLeft;
    if (wayLeft == 0) collected.push_back(&capsule);
  }
  return CAPSULE_STEP * static_cast<float>(steps) + CAPSULE_OUT * static_cast<float>(collected.size());
}

float MoveJudge::WorthOfCoins(const SwapOutcome& outcome, Tiles& collected) const {
  std::unordered_map<BoardCoord, const AbstractTile*> landed;
  int steps = 0;
  for (const BoardCoord cell : coins) {
    const BoardCoord landing = outcome.LandingOf(outcome.PlaceOf(cell))->BoardPosition();
    landed.emplace(landing, TileAt(cell));
    // Rows are counted downwards, so a coin that falls from row 3 to row 5 adds 2 steps, worth 28.
    steps += landing.row - cell.row;
  }
  int linked = 0;
  while (!landed.empty()) {
    // Find all coins that are connected to the first remaining one.
    Tiles group;
    std::vector<BoardCoord> toVisit{landed.begin()->first};
    while (!toVisit.empty()) {
      // Taking the coin out of the map also marks it as visited, so the search ends although
      // neighbours lead back to each other. An empty result means that the cell holds no coin or
      // has been visited.
      const auto coin = landed.extract(toVisit.back());
      toVisit.pop_back();
      if (coin.empty()) continue;
      group.push_back(coin.mapped());
      for (const BoardCoord side : SwapOutcome::SIDES) toVisit.push_back(coin.key() + side);
    }
    // If 3 coins are needed, a group of 2 adds nothing, while a group of 4 adds 160.
    if (std::ssize(group) < coinsToLink) continue;
    linked += static_cast<int>(group.size());
    collected.insert(collected.end(), group.begin(), group.end());
  }
  return LINKED_COIN * static_cast<float>(linked) + COIN_STEP * static_cast<float>(steps);
}

bool MoveJudge::Wins(const SwapOutcome& outcome, const Tiles& collected) const {
  if (!canSeeWin) return false;
  Tiles gone = collected;
  int floors = 0;
  for (const BoardCoord cell : outcome.Hit()) {
    if (outcome.IsDestroyed(cell)) gone.push_back(outcome.TileAt(cell));
    // A floor counts as cleared only when its last layer is hit and no blocker covers it. A hit on
    // a floor with two layers doesn't bring the win closer.
    floors += LayersAt(board, cell) == 1 && !dynamic_cast<const BlockerTile*>(outcome.TileAt(cell));
  }
  return floors >= floorsLeft && std::ranges::all_of(wanted, [&](const DestroyTilesPair* entry) {
           // Tiles are not used up, so one tile may count towards several entries. A tile with a
           // value of 2 covers two pending ones. If nothing is wanted, the floors alone decide.
           int found = 0;
           for (const AbstractTile* tile : gone)
             if (TilesGoal::IsMatching(*tile, *entry)) found += tile->tileValue;
           return found >= entry->Pending();
         });
}

// The cell must hold a piece, because the result of At is dereferenced. The callers pass cells
// that NoteTargets took from the board's own pieces.
const AbstractTile* MoveJudge::TileAt(BoardCoord cell) const { return board.At(cell)->Tile(); }

}  // namespace qv
