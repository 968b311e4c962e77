/*
 * Runs a cycle of swapping and settling on a board. Showing a board blocks winning and losing,
 * changes the clock and subscribes to OnStableBoard. A stable board starts LogicChain, which waits
 * until the swaps are done and the input is free, and then starts SwitcherControl or ends the
 * test. SwitcherControl makes a round of swaps in groups and asks for a stable board again, which
 * closes the cycle. The routines share isDoingSwitches and the swap counters.
 */
#include "debug/automatic/QVAutoMatcherTester.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "core/log/Debug.h"
#include "core/log/DebugLines.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Contacts.h"

namespace qv {

namespace {

Match3Manager* CurrentEngine() {
  Match3Manager* engine = Match3Manager::IsInstanceValid() ? Match3Manager::Instance() : nullptr;
  return engine && engine->GetBoardData() ? engine : nullptr;
}

// The value of the direction is the index into NEIGHBOUR_AT, which holds the slot in Neighbors():
// value 0 reads slot 6, value 1 reads slot 0. The order of the enum and of the table must
// therefore match. Returns null for Count and for a missing neighbour.
AbstractTile* TileBeside(const AbstractTile& tile, TileMoveDirection direction) {
  static constexpr std::size_t NEIGHBOUR_AT[] = {6, 0, 2, 4};
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(tile.BoardPiece());
  if (!piece || direction == TileMoveDirection::Count) return nullptr;
  const Ref<Match3BoardPiece>& neighbour = piece->Neighbors()[NEIGHBOUR_AT[static_cast<int>(direction)]];
  return neighbour ? neighbour->Tile() : nullptr;
}

bool MayBeSwappedBlindly(const AbstractTile* tile) {
  return tile && tile->CanBeMatched() && tile->IsUserMoveable() && tile->canHaveColor && tile->BoardPiece();
}

bool IsIdlePowerTile(const AbstractTile& tile) {
  return tile.isTrigger && !tile.IsDestroying() && !tile.isTriggerCombined;
}

// Keeps at least one move available. Otherwise, the input would stay blocked and the test would wait forever.
void KeepOneMove() {
  AbstractLoseCondition* limit = CurrentEngine() ? CurrentEngine()->LoseCondition() : nullptr;
  if (limit && limit->CountsMoves() && limit->RemainingMoves() < 1) limit->SetRemainingMoves(1);
}

}  // namespace

void QVAutoMatcherTester::Describe(ClassDescription& is) {
  using Self = QVAutoMatcherTester;
  is.Named("QVAutoMatcherTester");
  is.Field("switchesBeforeStoppingForStableBoard", &Self::switchesBeforeStoppingForStableBoard);
  is.Field("switchesBeforeTheGameCanBeEnded", &Self::switchesBeforeTheGameCanBeEnded);
  is.Field("secondsBeforeTestCanFinish", &Self::secondsBeforeTestCanFinish);
  is.Field("canWinOnTestEnd", &Self::canWinOnTestEnd);
  is.Field("canLoseOnTestEnd", &Self::canLoseOnTestEnd);
  is.Field("maxSwitchesAtTheSameTime", &Self::maxSwitchesAtTheSameTime);
  is.Field("chanceToDoFailSwitch", &Self::chanceToDoFailSwitch);
  is.Field("chanceToIncludeTriggers", &Self::chanceToIncludeTriggers);
  is.Field("timeBetweenSwitchesGroup", &Self::timeBetweenSwitchesGroup);
  is.Field("testColliderOfTileToSwap", &Self::testColliderOfTileToSwap);
  is.Field("testCollidersOfAllTilesOnStableBoard", &Self::testCollidersOfAllTilesOnStableBoard);
  is.Field("disableSpawnersMasks", &Self::disableSpawnersMasks);
  is.Field("forcedTimeScale", &Self::forcedTimeScale);
}

// ---- Test run ----

void QVAutoMatcherTester::WhenCreated() {
  Match3Logic::OnShowBoard.Subscribe(this, &QVAutoMatcherTester::HandleOnShowBoard);
}

void QVAutoMatcherTester::EachLateFrame() {
  if (!disableSpawnersMasks) return;
  for (const Ref<AbstractTile>& tile : AbstractTile::AllInstantiatedTiles())
    if (tile && tile->isBehindMaskSpawner) tile->PutAheadOfMask();
}

void QVAutoMatcherTester::WhenDestroyed() {
  if (originalTimeScale) GetWorld().clock.timeScale = *originalTimeScale;
}

void QVAutoMatcherTester::HandleOnShowBoard(float, float) {
  if (const Match3Manager* engine = CurrentEngine()) {
    // Only some win conditions respect winBlock, so suppress the win directly.
    mutedGoals = engine->WinConditions();
    mutedGoals->dontRaiseWin = true;
    noLoss = Hold(engine->LoseCondition()->testBlock, this);
  }
  Clock& clock = GetWorld().clock;
  initialTimeOnStart = clock.realTime;
  // Only the first board saves the scale. With an original scale of 1 and a forced scale of 4, a
  // second board would otherwise save 4, and WhenDestroyed would restore that.
  if (!originalTimeScale) originalTimeScale = clock.timeScale;
  clock.timeScale = forcedTimeScale;
  settling.End();
  settling = Match3Logic::OnStableBoard.Subscribe(this, &QVAutoMatcherTester::HandleOnStableBoard);
}

void QVAutoMatcherTester::HandleOnStableBoard() {
  if (testCollidersOfAllTilesOnStableBoard) TestAllTileColliders();
  // The board can settle again while LogicChain is still waiting. A second chain would start a
  // second SwitcherControl.
  if (!chain.IsRunning()) chain = Start(LogicChain());
}

Routine QVAutoMatcherTester::LogicChain() {
  while (isDoingSwitches || LevelHolds::tileInput.IsHeld()) {
    KeepOneMove();
    co_await NextFrame();
  }
  currentSwitchesSinceStableBoard = 0;
  // Either limit is enough to end the test. With switchesBeforeTheGameCanBeEnded at 0, 0 >= 0
  // holds at once, and the first stable board ends it.
  if (!IsOutOfSwitches() && !IsOutOfTime()) {
    // Started on its own, not awaited, so that this chain is over when SwitcherControl asks for
    // the next stable board and HandleOnStableBoard can start a new one.
    Start(SwitcherControl());
    co_return;
  }
  settling.End();
  WinLoseUnlockerControl();
  OnTestEnded();
}

// Makes one round of swaps. The size of its groups is drawn once and applies to the whole round.
Routine QVAutoMatcherTester::SwitcherControl() {
  isDoingSwitches = true;
  const int groupSize = GetWorld().random.Range(1, maxSwitchesAtTheSameTime + 1);
  // The count is checked only between groups, so a round can go over the limit: with a limit of 5
  // and groups of 3, it ends after 6 swaps if all of them succeed.
  while (currentSwitchesSinceStableBoard < switchesBeforeStoppingForStableBoard) {
    for (int swap = 0; swap < groupSize && !LevelHolds::tileInput.IsHeld(); ++swap)
      Happens(chanceToDoFailSwitch) ? LaunchRandomSwitch() : LaunchSomeMatchSwitch();
    chosenPossibleMatches.clear();
    co_await Seconds(timeBetweenSwitchesGroup);
    KeepOneMove();
    // Only both limits together cut a round short. If just one is reached, the round is completed
    // first, and LogicChain then ends the test.
    if (IsOutOfSwitches() && IsOutOfTime()) break;
  }
  isDoingSwitches = false;
  // Request OnStableBoard explicitly. Unsuccessful swaps leave the board stable, so it would not be raised
  // again.
  if (const Match3Manager* engine = CurrentEngine()) engine->logic->AskForStableBoard();
}

void QVAutoMatcherTester::WinLoseUnlockerControl() {
  if (canLoseOnTestEnd) noLoss.Release();
  if (!canWinOnTestEnd || !mutedGoals) return;
  mutedGoals->dontRaiseWin = false;
  // No win was raised while the goals were muted, so goals that were reached during the test need
  // a new check.
  mutedGoals->CheckWin();
}

bool QVAutoMatcherTester::IsOutOfTime() const {
  return GetWorld().clock.realTime - initialTimeOnStart >= secondsBeforeTestCanFinish;
}

// Takes a percentage: 30 needs a roll above 70. With 0, the roll would have to exceed 100, so it
// never happens.
bool QVAutoMatcherTester::Happens(float percent) const {
  return GetWorld().random.Range(0.0f, 100.0f) > 100 - percent;
}

void QVAutoMatcherTester::CountSwitch() {
  ++currentSwitchesSinceStableBoard;
  ++currentTotalSwitches;
}

// ---- Matching swaps ----

void QVAutoMatcherTester::LaunchSomeMatchSwitch() {
  const Match3Manager* engine = CurrentEngine();
  if (!engine) return;
  const std::vector<PossibleMatch> moves = engine->matchesController->FindPossibleMatches();
  // PossibleMatchChooser records each move it returns, so a move that the board refuses is not
  // offered again, and the loop ends when no other move is left.
  while (const auto move = PossibleMatchChooser(moves))
    if (LaunchMatchSwitch(*move)) return;
}

std::optional<PossibleMatch> QVAutoMatcherTester::PossibleMatchChooser(
    const std::vector<PossibleMatch>& moves) {
  std::vector<PossibleMatch> plain, powered;
  for (const PossibleMatch& move : moves) {
    const auto crosses = [&](const PossibleMatch& chosen) { return PossibleMatchesShareTiles(move, chosen); };
    if (!CheckIfPossibleMatchIsStillValid(move) || std::ranges::any_of(chosenPossibleMatches, crosses))
      continue;
    const bool hasPower =
        std::ranges::any_of(move.matcheableTiles, [](auto& tile) { return tile->isTrigger; });
    (hasPower ? powered : plain).push_back(move);
  }
  if (plain.empty() && powered.empty()) {
    Debug::Log("There are no possible matches right now");
    return std::nullopt;
  }
  // The chance counts only if both kinds are available: at 25, about one pick in four then takes a
  // powered move. Otherwise, the kind that has moves is used.
  const bool takesPower = plain.empty() || (!powered.empty() && Happens(chanceToIncludeTriggers));
  return chosenPossibleMatches.emplace_back(GetWorld().random.PickAndRemove(takesPower ? powered : plain));
}

// Compares the destination tiles as well as the matching ones, since a swap also displaces the
// tile at its destination. A missing destination is null, so two moves without one count as
// sharing a tile.
bool QVAutoMatcherTester::PossibleMatchesShareTiles(const PossibleMatch& one, const PossibleMatch& other) {
  const auto tilesOf = [](const PossibleMatch& move) {
    std::vector<const AbstractTile*> tiles{GetDestinationTile(move)};
    for (const Ref<AbstractTile>& tile : move.matcheableTiles) tiles.push_back(tile.Get());
    return tiles;
  };
  const auto tiles = tilesOf(one);
  return std::ranges::find_first_of(tiles, tilesOf(other)) != tiles.end();
}

bool QVAutoMatcherTester::CheckIfPossibleMatchIsStillValid(const PossibleMatch& move) {
  return move.toMoveTile && std::ranges::all_of(move.matcheableTiles, [](auto& tile) { return tile.Get(); });
}

AbstractTile* QVAutoMatcherTester::GetDestinationTile(const PossibleMatch& move) {
  return move.toMoveTile ? TileBeside(*move.toMoveTile, move.directionToMove) : nullptr;
}

// Needs a loaded board and a move whose toMoveTile is set, since neither is checked here. Only
// moves that the board accepts are counted.
bool QVAutoMatcherTester::LaunchMatchSwitch(const PossibleMatch& move) {
  if (testColliderOfTileToSwap) TestTileCollider(*move.toMoveTile);
  if (!CurrentEngine()->boardAnimations->TryToMoveTile(move.toMoveTile.Get(), move.directionToMove))
    return false;
  CountSwitch();
  return true;
}

// ---- Random swaps ----

void QVAutoMatcherTester::LaunchRandomSwitch() {
  const Match3Manager* engine = CurrentEngine();
  if (!engine) return LogError("Can't launch random switches");
  std::vector<AbstractTile*> options = engine->GetBoardData()->GetAllTilesInBoard();
  std::erase_if(options, std::not_fn(MayBeSwappedBlindly));
  while (!options.empty()) {
    // Each tile is removed as it is picked, so it serves as the source at most once and the loop
    // ends even if the board refuses every swap.
    AbstractTile* source = GetWorld().random.PickAndRemove(options);
    AbstractTile* target = GetValidNeighbour(*source);
    if (!target || !engine->boardAnimations->TryToMoveTile(source, target)) continue;
    if (testColliderOfTileToSwap)
      for (const AbstractTile* tile : {source, target}) TestTileCollider(*tile);
    break;
  }
  // Counts even if no swap was possible, so SwitcherControl still gets to the end of its round on
  // such a board.
  CountSwitch();
}

AbstractTile* QVAutoMatcherTester::GetValidNeighbour(const AbstractTile& tile) const {
  using enum TileMoveDirection;
  std::vector<AbstractTile*> options;
  for (const TileMoveDirection direction : {Top, Right, Bottom, Left})
    if (AbstractTile* beside = TileBeside(tile, direction); MayBeSwappedBlindly(beside))
      options.push_back(beside);
  return options.empty() ? nullptr : GetWorld().random.PickAndRemove(options);
}

// ---- Checking that tiles can be touched ----

void QVAutoMatcherTester::TestAllTileColliders() const {
  const Match3Manager* engine = CurrentEngine();
  if (!engine) return LogError("Failed test of all tiles colliders");
  for (const AbstractTile* tile : engine->GetBoardData()->GetAllTilesInBoard()) TestTileCollider(*tile);
}

void QVAutoMatcherTester::TestTileCollider(const AbstractTile& tile) const {
  if (!tile.Collider()) return;  // tiles that represent characters cannot be touched
  constexpr vec3 FORWARD{0, 0, 1};
  constexpr float REACH = 500;
  const vec3 origin = tile.Place().Position() - FORWARD * 10.0f;
  DebugLines::DrawRay(origin, FORWARD * REACH, Color(1, 1, 0, 1), 0.5f);
  const auto hit = GetWorld().Get<Contacts>().Pick({origin, FORWARD}, REACH);
  if (!hit) return LogError("RayCast is not hitting tiles");
  const AbstractTile* found = hit.box->Object().Find<AbstractTile>();
  if (!found || found == &tile) return;
  // For a plain tile, hitting any other tile is an error. For a power tile, it is an error only if
  // both are idle power tiles.
  if (tile.isTrigger && !(IsIdlePowerTile(tile) && IsIdlePowerTile(*found))) return;
  LogError(
      "ERROR DE COLLIDER. El collider del {} es inaccesible y deberia serlo. Tile objetivo: {}, tile "
      "encontrado: {}",
      tile.isTrigger ? "trigger" : "tile", tile.Object().name, found->Object().name);
}

}  // namespace qv
