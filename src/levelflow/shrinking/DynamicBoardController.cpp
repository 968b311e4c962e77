/*
 * Removes rows or columns from the edges of the board when the remaining moves reach configured
 * numbers. DelayedActionLaunch finds the actions that are due, StartAction chooses their cells,
 * and ReduceBoardInSteps removes them once the board is at rest. Cells are chosen at launch but
 * removed later, and linesUnderWay covers the time between. Holds keep swaps, shuffles, hints and
 * losing away during the work. A win ends the listening and cancels a launch that is still
 * waiting.
 */
#include "levelflow/shrinking/DynamicBoardController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "board/layout/LayoutBoard.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr float SECONDS_WITHOUT_HINTS = 3;
constexpr int AFTER_THE_MOVE_IS_COUNTED = 1;  // priority within the last phase of a move

}  // namespace

void BoardReduction::Describe(ClassDescription& is) {
  is.Field("reduction", &BoardReduction::reduction);
  is.Field("relativeStartIndex", &BoardReduction::relativeStartIndex);
}

void DynamicBoardController::Describe(ClassDescription& is) {
  is.Field("reductions", &DynamicBoardController::reductions);
  is.Field("doActionOnTurns", &DynamicBoardController::doActionOnTurns);
  is.Field("reduceDuration", &DynamicBoardController::reduceDuration);
  is.Field("reduceAudioEvent", &DynamicBoardController::reduceAudioEvent);
}

void DynamicBoardController::Fill(DynamicBoardController& controller, const layout::ControllerInfo& info,
                                  const layout::LayoutBoard&) {
  // Edges are appended to the list, while the turns below replace the previous ones.
  for (const ReduceKind edge : info.Reductions) controller.reductions.push_back({edge});
  controller.doActionOnTurns = info.ActionTurns;
}

void DynamicBoardController::InitComponent() {
  const Board& board = *Object().FindInParents<Board>();
  grid = board.Data();
  moves = board.LoseCondition();
  skipAction = false;
  oneUseActions.clear();
  for (const int count : doActionOnTurns) oneUseActions.push_back({count});
  // Actions are tied to a number of remaining moves, so without such a count nothing is
  // subscribed. MovesUntilNextLine then returns before it uses moves.
  if (!moves || !moves->CountsMoves()) return;

  Match3TurnDirector::OnNewMove.Subscribe(&listening, [this](AbstractTile&, AbstractTile*) {
    Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(
        &listening, TurnStates::Lose, AFTER_THE_MOVE_IS_COUNTED, [this](Hold) { HandleOnNewMove(); });
  });
  board.WinCondition()->OnWinChecked.Subscribe(&listening, [this] { HandleOnWinGame(); });
  Match3Logic::OnWinGame.Subscribe(&listening, [this] { HandleOnWinGame(); });
}

void DynamicBoardController::HandleOnWinGame() {
  // A launch still waiting out its delay sees this flag and returns without acting. Reductions
  // that have already started run on.
  skipAction = true;
  listening.EndAllOwned();
}

void DynamicBoardController::WhenDisabled() {
  listening.EndAllOwned();
  StopRoutines();
  // The stopped routines can no longer reset these two, and a later InitComponent doesn't do it
  // either.
  isMoveCounted = false;
  linesUnderWay = 0;
}

// ---- Timing ----

Routine DynamicBoardController::DelayedActionLaunch(float delay) {
  // During the delay the count has already reached the new number but its action hasn't started.
  // The flag lets MovesUntilNextLine report such an action as due in 0 moves.
  isMoveCounted = true;
  co_await Seconds(delay);
  isMoveCounted = false;
  if (std::exchange(skipAction, false)) co_return;
  // hasActed keeps an action from running twice if added moves bring the count back to the same
  // number.
  for (OneUseAction& action : oneUseActions)
    if (action.turnToAct == moves->RemainingMoves() && !std::exchange(action.hasActed, true)) StartAction(1);
}

std::optional<int> DynamicBoardController::MovesUntilNextLine() const {
  if (listening.OwnsNothing()) return {};  // the board has been won
  if (linesUnderWay > 0) return 0;
  const int left = moves->RemainingMoves();
  std::optional<int> next;
  // The remaining moves count down, so the next action is the one with the highest turn below the
  // current count. With 12 moves left and turns 10 and 5, next becomes 10 and the result is 2.
  for (const OneUseAction& action : oneUseActions)
    if (!action.hasActed && (action.turnToAct < left || (isMoveCounted && action.turnToAct == left)))
      next = std::max(next.value_or(0), action.turnToAct);
  if (next) *next = left - *next;
  return next;
}

void DynamicBoardController::StartAction(int actionsToLaunch) {
  Steps steps = GetBoardPiecesToBeDestroyed(actionsToLaunch);
  // Counts steps, not lines: one step takes a line from each configured edge. ReduceBoardInSteps
  // lowers the number after each step.
  linesUnderWay += static_cast<int>(steps.size());
  Start(ReduceBoardInSteps(std::move(steps)));
}

// ---- Choosing the cells ----

// Returns the next line to remove from an edge. Returns nullopt if too few lines would remain. At least two
// must remain if lines are removed from the top or left, and at least three if they are removed from the
// bottom or right.
std::optional<BoardZone> DynamicBoardController::NextLine(const BoardReduction& edge) const {
  // With 9 rows, bottom is 8. From the top, the last row allowed is 6, which leaves rows 7 and 8.
  // From the bottom it is row 3, which leaves rows 0 to 2.
  const int taken = edge.relativeStartIndex, bottom = grid->numRows - 1, right = grid->numColumns - 1;
  const auto only = [](bool isAllowed, BoardZone line) {
    return isAllowed ? std::optional(line) : std::nullopt;
  };
  switch (edge.reduction) {
    case ReduceKind::TopToBottom:
      return only(taken <= bottom - 2, {taken, 0, taken, right});
    case ReduceKind::RightToLeft:
      return only(right - taken >= 3, {0, right - taken, bottom, right - taken});
    case ReduceKind::BottomToTop:
      return only(bottom - taken >= 3, {bottom - taken, 0, bottom - taken, right});
    case ReduceKind::LeftToRight:
      return only(taken <= right - 2, {0, taken, bottom, taken});
    case ReduceKind::None:
      break;
  }
  // An edge of kind None ends up here and is skipped by the caller.
  LogError("Not a ReduceKind valid option selected");
  return std::nullopt;
}

DynamicBoardController::Steps DynamicBoardController::GetBoardPiecesToBeDestroyed(int lines) {
  // A negative number would turn into a huge size when converted to size_t.
  Steps steps(static_cast<std::size_t>(std::max(lines, 0)));
  for (ToDestroyListsContainer& step : steps)
    for (BoardReduction& edge : reductions) {
      const std::optional<BoardZone> line = NextLine(edge);
      if (!line) continue;
      // Advances when the line is chosen, not when it is removed. An action launched while an
      // earlier one is still waiting therefore takes the following line instead of the same one.
      ++edge.relativeStartIndex;
      for (int row = line->rangeOriginRow; row <= line->rangeEndRow; ++row)
        for (int column = line->rangeOriginCol; column <= line->rangeEndCol; ++column)
          if (auto* piece = dynamic_cast<Match3BoardPiece*>(grid->Find({row, column})))
            step.toDestroyPieces.push_back(piece);
    }
  return steps;
}

// ---- Removing the cells ----

Routine DynamicBoardController::ReduceBoardInSteps(Steps steps) {
  const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
  const Hold noHints(LevelHolds::hints, this);
  {
    // These holds last until the end of the inner block, while noHints lasts until the routine
    // ends.
    const Hold noSwaps(LevelHolds::tileInput, this), noLoss(moves->testBlock, this);
    const Hold noShuffle(LevelHolds::reshuffle, this);
    // Reductions run one after the other. Wait before marking the board as unstable, because the previous one
    // may need a stable board to finish.
    while (!CanReduceBoard()) co_await NextFrame();
    // There is no co_await between the check above and these holds, so no other waiting reduction
    // can get in between.
    const Hold myTurn(reductionBlock, this), unstable(LevelHolds::unstableBoard, this);
    engine->AskForStableBoard();

    for (const ToDestroyListsContainer& step : steps) {
      co_await WaitForStillBoard();
      AnnounceStep(step);
      co_await Seconds(reduceDuration);
      // The player may have used a booster during the delay, so check again.
      if (!IsBoardStill()) co_await WaitForStillBoard();
      // Spawners are copied first, while their cells are still in place and linked to the cells
      // below.
      MoveSpawnersToTheirNewBoardPiece(step);
      RemovePieces(step);
      // Lowered only after the removal, so that MovesUntilNextLine returns 0 up to that point.
      --linesUnderWay;
    }
  }
  // Must come after the inner block, which has by now released this routine's own hold on
  // unstableBoard.
  engine->TryCheckStableBoard();
  co_await Seconds(SECONDS_WITHOUT_HINTS);
}

// Waits for several frames at rest, because a falling tile can pause for a frame between two steps.
Routine DynamicBoardController::WaitForStillBoard() {
  for (int stillFrames = 0; stillFrames < 3;) {
    co_await NextFrame();
    // One busy frame restarts the count: still, still, busy, still gives 1, not 3.
    stillFrames = IsBoardStill() ? stillFrames + 1 : 0;
  }
}

bool DynamicBoardController::IsBoardStill() const {
  // The reduction itself holds unstableBoard once while it waits here, so only a count above 1
  // means that something else is keeping the board unstable.
  if (LevelHolds::unstableBoard.Count() > 1 || Match3Manager::Instance()->logic->IsPaused()) return false;
  return std::ranges::none_of(grid->GetAllPiecesInBoard(), [](const AbstractBoardPiece* any) {
    const auto* piece = dynamic_cast<const Match3BoardPiece*>(any);
    if (!piece || piece->IsEmpty()) return false;
    const AbstractTile* tile = piece->Tile();
    // A reserved cell counts as busy even if it has no tile yet.
    return piece->IsReserved() ||
           (tile && (tile->IsMoving() || tile->isTileSwitching || tile->IsDestroying() || tile->IsBroken()));
  });
}

// Moves each spawner to the cell into which its tiles would have fallen, even if there are holes in between.
void DynamicBoardController::MoveSpawnersToTheirNewBoardPiece(const ToDestroyListsContainer& step) const {
  for (const Ref<Match3BoardPiece>& piece : step.toDestroyPieces) {
    const auto* spawner = piece->IsTileSpawner() ? piece->Object().Find<TileSpawnerBehavior>() : nullptr;
    Match3BoardPiece* heir = spawner ? piece->BottomLink() : nullptr;
    // When a whole column goes, the cell below the spawner is removed in the same step, so it
    // can't take over the spawner. When the top row goes, the cell in the row below can.
    const bool stays =
        heir && !heir->IsEmpty() && !std::ranges::count(step.toDestroyPieces, Ref<Match3BoardPiece>(heir));
    // A cell that already has a spawner keeps its own.
    if (stays && !heir->IsTileSpawner()) spawner->CopyTo(*heir);
  }
  // Raised for each step that has cells, even if no spawner was copied.
  if (!step.toDestroyPieces.empty()) Match3Logic::OnTileSpawnersMoved();
}

void DynamicBoardController::RemovePieces(const ToDestroyListsContainer& step) const {
  for (const Ref<Match3BoardPiece>& piece : step.toDestroyPieces) {
    // Two edges share a corner, so the cell may already have been removed.
    if (grid->At(piece->BoardPosition()) != piece.Get()) continue;
    piece->DisableBoardPiece(true);
    if (SceneObject* floor = piece->PieceRenderer()) floor->SetActive(false);
    // Emptying the cell is also what makes the check above skip a corner that is listed a second
    // time.
    grid->Set(piece->BoardPosition(), nullptr);
  }
  if (!step.toDestroyPieces.empty() && !reduceAudioEvent.empty())
    AudioEventsBroadcaster::SendAudioEvent(reduceAudioEvent);
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
}

}  // namespace qv
