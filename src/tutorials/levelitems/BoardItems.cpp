/*
 * Implements the tutorial steps that act on the board of a level: teaching a swap, locking,
 * highlighting, and changing a few mechanics. A step's Play coroutine drives the
 * TutorialBoardController that it receives, and the step ends with the coroutine or with an event
 * passed to FinishOn, after which Release cleans up. MatchWrapperTutorialItem copies one swap into
 * the board steps below it, so that they all talk about the same tiles. Steps that place or lock
 * tiles for a swap check it only after their waits, because the board can change in the meantime.
 */
#include "tutorials/levelitems/BoardItems.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "core/LevelHolds.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "platform/describe/Describe.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialGameUIController.h"

namespace qv {

namespace {

// The reason that a step passes to GiveUp when HasAny rejects its list.
constexpr const char* LACKS_CELLS = "all of its cells are missing on this board";

// Returns whether the list is empty or at least one of its cells passes the test. A board may lack some of
// the cells, but not all.
template <class Test>
bool HasAny(const TutorialCells& cells, Test test) {
  // With three cells of which one passes, the result is true; with three of which none passes, it
  // is false. An empty list is accepted, because then no cell was asked for.
  return cells.empty() || std::ranges::any_of(cells, test);
}

// Returns whether the cell can contain a tile. A hole can be highlighted, but always stays empty.
bool TakesTiles(const TutorialTileLayerInfo& cell) {
  // PieceOf can return null for a cell that the board lacks, so the pointer is tested before
  // IsEmpty is called.
  const AbstractBoardPiece* piece = PieceOf(cell);
  return piece && !piece->IsEmpty();
}

}  // namespace

void AbstractBoardTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Field("tutorialBoardConfig", &AbstractBoardTutorialItem::tutorialBoardConfig);
}

// The condition is tested before the first NextFrame, so a board that is already calm costs no
// extra frame.
Routine AbstractBoardTutorialItem::UntilSwapCanBeTaught() {
  // The hold is a local of the coroutine, so swaps stay blocked through all the waiting and are
  // released when the coroutine ends.
  const Hold noSwaps(LevelHolds::tileInput, this);
  for (;; co_await NextFrame()) {
    if (AbstractPowerUp::usingPUP) AbstractPowerUp::usingPUP->Cancel();
    // usingPUP is read again, because Cancel may not clear it at once. In that case the loop tries
    // again in the next frame.
    if (!AbstractPowerUp::usingPUP && IsBoardCalm()) co_return;
  }
}

// ---- Teaching a swap ----

void MatchWrapperTutorialItem::Describe(ClassDescription& is) {
  is.Extends<SequentialTutorialItem>();
  is.Named("MatchWrapperTutorialItem");
  is.Field("commonBoardConfig", &MatchWrapperTutorialItem::commonBoardConfig);
}

void MatchWrapperTutorialItem::WhenCreated() {
  SequentialTutorialItem::WhenCreated();
  // Overwrites whatever config a step had of its own, so changes to the swap belong in
  // commonBoardConfig.
  for (auto* step : Object().FindAllInTree<AbstractBoardTutorialItem>(Search::ALL))
    step->tutorialBoardConfig = commonBoardConfig;
  // The owner is the item itself and not whilePlaying, because the board is prepared before this
  // step starts to play.
  BoardShuffleController::OnBoardPreparedToWork.Subscribe(this, [this] { PlaceAhead(); });
}

// Places the swap early only if the launcher begins with exactly this board. Otherwise the board
// would be changed for a tutorial that isn't starting with it.
void MatchWrapperTutorialItem::PlaceAhead() const {
  const auto* launcher = Object().FindInParents<AbstractTutorialLauncher>();
  const Board* board = Match3Manager::Instance()->ActiveBoard();
  if (launcher && board && launcher->BeginsBoard(board->levelPosition))
    if (auto* controller = TutorialBoardController::Current()) controller->PlaceAhead(commonBoardConfig);
}

void MatchBoardTutorialItem::Describe(ClassDescription& is) {
  using Item = MatchBoardTutorialItem;
  is.Extends<AbstractBoardTutorialItem>();
  is.Named("MatchBoardTutorialItem");
  is.Field("stopFullTutorial", &Item::stopFullTutorial);
  is.Field("applyDarkness", &Item::applyDarkness);
  is.Field("lockPowerAfterMatch", &Item::lockPowerAfterMatch);
  is.Field("highlightInvolvedTilesBeforeStableBoard", &Item::highlightInvolvedTilesBeforeStableBoard);
}

Routine MatchBoardTutorialItem::Play(TutorialBoardController& board) {
  const TutorialBoardConfig& config = tutorialBoardConfig;
  // Ending here still leads to Release, like every other early exit of this coroutine.
  if (!board.InitializeBoard(config)) co_return;
  board.LockHints();
  // Done before the wait, so the player already sees the tiles while the board is still settling.
  if (highlightInvolvedTilesBeforeStableBoard) board.HighlightInvolvedTiles(config);
  co_await UntilSwapCanBeTaught();
  // Must come after the wait: falling tiles or a cancelled booster can change what lies around the
  // swap.
  if (!CheckTaughtMatch(config)) co_return;

  board.SpawnAndProtectTutorialMatch(config);
  // Everything is locked first and then the tiles of the swap are opened again. In the reverse
  // order, the lock would cover them too.
  board.LockBoard(config, applyDarkness, false);
  board.UnlockInvolvedTiles(config);
  if (!applyDarkness) board.UnLockBackground(false);
  // Awaited before the hand appears and the input is unlocked, so the player can't swap while
  // matches are still being removed.
  co_await board.RemoveAccidentalMatches(config);
  board.LaunchMatchHelperHand(config);
  // Started without co_await, so the hint runs alongside and the input is unlocked right away.
  Start(board.HintMatch(config));
  board.UnlockInput();

  // Only the taught swap is possible now. The step ends after the swap, whatever its result is, or if one of
  // its tiles is destroyed.
  FinishOn(TutorialBoardController::OnMatchDone);
  // Whichever of these events comes first ends the step; the loop below covers the case that none
  // of them comes.
  FinishOn(BoardAnimations::OnUserPerformedNewMove);
  FinishOn(Match3Logic::OnEndBoard);
  BoardAnimations::OnUserTilesSwitchBad.Subscribe(
      &whilePlaying, [this](AbstractTile&, AbstractTile*) { GiveUp("the swap did not make a match"); });
  // The tiles can disappear while the step waits, so both are tested again in each frame. If one
  // of them is missing from the start, the loop is skipped and the step ends at once.
  const Ref<AbstractTile> moving = TileOf(*config.tutorialTileToMove), other = AuxiliarTileForMatch(config);
  while (moving && other && !moving->IsDestroying() && !other->IsDestroying()) co_await NextFrame();
}

// Runs after a successful swap as well as after GiveUp. With stopFullTutorial set, a failed swap
// therefore also stops the other playing steps.
void MatchBoardTutorialItem::Release(TutorialBoardController& board) {
  board.UnLockBoard();
  board.UnlockInput();
  if (auto* buttons = TutorialGameUIController::Current(); buttons && lockPowerAfterMatch)
    buttons->DeactivateAllPowerUps();
  if (stopFullTutorial) StopAllGroup();
}

// ---- Locking and unlocking ----

void LockBoardTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractBoardTutorialItem>();
  is.Named("LockBoardTutorialItem");
  is.Field("applyDarkness", &LockBoardTutorialItem::applyDarkness);
  is.Field("waitForStableBoard", &LockBoardTutorialItem::waitForStableBoard);
  is.Field("forceLockAll", &LockBoardTutorialItem::forceLockAll);
}

// Play ends right after locking and there is no Release, so the lock outlasts the step until
// something such as UnlockBoardTutorialItem lifts it.
Routine LockBoardTutorialItem::Play(TutorialBoardController& board) {
  const TutorialBoardConfig& config = tutorialBoardConfig;
  // Only a step with a swap needs selected boosters cancelled. The second wait then returns at
  // once if the board is still calm, and it is the only wait for a step without a swap.
  if (waitForStableBoard && config.tutorialTileToMove) co_await UntilSwapCanBeTaught();
  if (waitForStableBoard) co_await UntilBoardIsCalm();
  // Without a usable swap, the board is still locked, but no tiles are placed. CheckTaughtMatch is
  // only reached when there are tiles and a tile to move.
  if (config.tutorialTiles.empty() || !config.tutorialTileToMove || !CheckTaughtMatch(config))
    co_return board.LockTilesLayer(applyDarkness, forceLockAll);
  board.SpawnAndProtectTutorialMatch(config);
  // Unlike MatchBoardTutorialItem, this doesn't open the swap's tiles afterwards.
  board.LockBoard(config, applyDarkness, forceLockAll);
}

void UnlockBoardTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractBoardTutorialItem>();
  is.Named("UnlockBoardTutorialItem");
}

Routine UnlockBoardTutorialItem::Play(TutorialBoardController& board) {
  // The flag is static, so this enables the input for all boosters, not just for one.
  // CanPressAnyPowerUp also depends on it.
  AbstractPowerUp::isPowerUpsInputEnabled = true;
  // The call returns nothing; co_return is what makes this function a coroutine although it never
  // waits.
  co_return board.UnLockBoard();
}

void LockAllAndUnlockTilesTutorialItem::Describe(ClassDescription& is) {
  // LevelTutorialItem has no Describe of its own, so the description continues with the next base
  // class.
  is.Extends<AbstractTutorialItem>();
  is.Named("LockAllAndUnlockTilesTutorialItem");
  is.Field("tiles", &LockAllAndUnlockTilesTutorialItem::tiles);
}

Routine LockAllAndUnlockTilesTutorialItem::Play(TutorialBoardController& board) {
  // Tested before locking, because a board without a single open cell would leave the player
  // nothing to do. Holes don't count here, since no tile can ever lie in them.
  if (!HasAny(tiles, TakesTiles)) co_return GiveUp(LACKS_CELLS);
  board.LockTilesLayer(false, false);
  co_return board.UnlockTiles(tiles);
}

// ---- Highlighting ----

void HighlightTilesTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractBoardTutorialItem>();
  is.Named("HighlightTilesTutorialItem");
  is.Field("tiles", &HighlightTilesTutorialItem::tiles);
  is.Field("tileTypes", &HighlightTilesTutorialItem::tileTypes);
}

Routine HighlightTilesTutorialItem::Play(TutorialBoardController& board) {
  // Uses PieceOf instead of TakesTiles, because a hole may be highlighted too.
  if (!HasAny(tiles, PieceOf)) co_return GiveUp(LACKS_CELLS);
  // Works on a copy, so the configured list doesn't grow each time the step plays.
  TutorialCells lit = tiles;
  // Adds the tiles of each type to the listed cells: two cells and three matching tiles give up to
  // five entries. A tile for which no cell is found is left out.
  for (const int type : tileTypes)
    for (const AbstractTile* tile : ActiveBoardData()->GetAllTilesOfTypeInBoard(type))
      if (const auto cell = TutorialBoardController::SearchTutorialLayerInfo(*tile)) lit.push_back(*cell);
  board.HighlightTiles(lit);
}

void DarkenTilesTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractBoardTutorialItem>();
  is.Named("DarkenTilesTutorialItem");
  is.Field("darkenAllCurrentHiglightedTiles", &DarkenTilesTutorialItem::darkenAllCurrentHiglightedTiles);
  is.Field("tiles", &DarkenTilesTutorialItem::tiles);
}

Routine DarkenTilesTutorialItem::Play(TutorialBoardController& board) {
  // When the flag is set, `tiles` is ignored.
  co_return darkenAllCurrentHiglightedTiles ? board.DarkenHighlightedTiles() : board.DarkenTiles(tiles);
}

void HighlightMissionTileTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("HighlightMissionTileTutorialItem");
}

Routine HighlightMissionTileTutorialItem::Play(TutorialBoardController& board) {
  co_await UntilBoardIsCalm();
  // Darkens and locks everything first, so that the mission tile opened next stands out.
  board.LockTilesLayer(true, false);
  board.UnlockMissionTile();
}

// ---- Board mechanics ----

void SetBoardExtenderDestroyTilesTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("SetBoardExtenderDestroyTilesTutorialItem");
  is.Field("destroyTilesNum", &SetBoardExtenderDestroyTilesTutorialItem::destroyTilesNum);
}

Routine SetBoardExtenderDestroyTilesTutorialItem::Play(TutorialBoardController& board) {
  co_return board.SetBoardExtenderControllerCurrentTiles(destroyTilesNum);
}

void ConnectionSpawnerConnectTilesActivationTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("ConnectionSpawnerConnectTilesActivationTutorialItem");
  is.Field("activation", &ConnectionSpawnerConnectTilesActivationTutorialItem::activation);
}

Routine ConnectionSpawnerConnectTilesActivationTutorialItem::Play(TutorialBoardController& board) {
  // On a board without a spawner, the step changes nothing and still finishes normally.
  if (QVConnectionSpawner* spawner = board.GetConnectionSpawner()) spawner->canConnectTiles = activation;
  co_return;
}

void WaitForDestroyEffectTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("WaitForDestroyEffectTutorialItem");
  is.Field("destroyEffectType", &WaitForDestroyEffectTutorialItem::destroyEffectType);
}

// Overrides Begin instead of Play, because this step needs no board controller. It has no
// coroutine and lasts until the event arrives.
void WaitForDestroyEffectTutorialItem::Begin() {
  // The default value NONE also ends here, so the type has to be set explicitly.
  if (destroyEffectType != TutorialLauncherDestroyEffect::LINK_AND_DESTROY)
    return GiveUp("unsupported destroyEffectType");
  // The event is raised for other effects too, so the cast lets only a LinkAndDestroyEffect finish
  // the step.
  FinishOn(DestroyEffect::OnDestroyEffectFinished,
           [](DestroyEffect& effect) { return dynamic_cast<LinkAndDestroyEffect*>(&effect) != nullptr; });
}

}  // namespace qv
