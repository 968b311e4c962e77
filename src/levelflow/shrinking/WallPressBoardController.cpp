/*
 * Ties the steps of the closing walls to the board's own line removal. LaunchWallAction runs just
 * before DelayedActionLaunch, both in the opening sequence and after a counted move, and calls
 * OnWallShouldMove for the entry that equals the remaining moves. The hasActed flags in
 * moveWallActions are the memory of the process: a count that comes round again after extra moves
 * finds its entry spent.
 */
#include "levelflow/shrinking/WallPressBoardController.h"

#include <algorithm>

#include "board/goals/AbstractLoseCondition.h"
#include "board/layout/LayoutControllers.h"
#include "core/CameraShake.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/pipes/PipeCounterController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void WallPressBoardController::Describe(ClassDescription& is) {
  is.Extends<DynamicBoardController>();
  is.Named("WallPressBoardController");
}

void WallPressBoardController::AddToLayouts() {
  layout::LayoutControllers::All().Add<WallPressBoardController>(layout::ControllerInfo::WALL_PRESS_TOKEN,
                                                                 Fill);
}

void WallPressBoardController::InitComponent() {
  DynamicBoardController::InitComponent();
  moveWallActions.clear();
  // A level with 20 moves gets 21 entries, 0 to 20. Without a move counter the list stays empty,
  // so the loop in LaunchWallAction never reads moves.
  for (int count = 0; moves && count <= moves->StartMoves(); ++count) moveWallActions.push_back({count});
  PipeCounterController::OnWallsHeldBack.Subscribe(&listening, [this](int movesLeft) {
    if (std::ranges::count(doActionOnTurns, movesLeft) > 0) skipAction = true;
  });
  if (!QVGame::IsInstanceValid()) return;
  QVGame::Instance()->Logic->AddActionSpecified(ActionMoments::AfterTheTilesAreOnTheBoard, [this] {
    Start(FirstWallDestruction());
    // The routine outlives this callback and reports the end of the moment itself, through
    // FinishActionSpecified.
    return false;
  });
}

// Moves the walls for the first time, before the player's first move.
Routine WallPressBoardController::FirstWallDestruction() {
  co_await Seconds(1);
  ShakeCamera();
  co_await Seconds(0.5f);
  LaunchWallAction();
  co_await DelayedActionLaunch(0.1f);
  QVGame::Instance()->Logic->FinishActionSpecified(ActionMoments::AfterTheTilesAreOnTheBoard);
}

void WallPressBoardController::HandleOnNewMove() {
  LaunchWallAction();
  DynamicBoardController::HandleOnNewMove();
}

void WallPressBoardController::LaunchWallAction() {
  // Reading the flag also clears it, so it cancels a single wall step. The entry for this count
  // stays unspent.
  if (std::exchange(skipAction, false)) return;
  for (OneUseAction& action : moveWallActions)
    if (action.turnToAct == moves->RemainingMoves() && !std::exchange(action.hasActed, true))
      OnWallShouldMove(action.turnToAct);
}

int WallPressBoardController::WallActionsDelay() const {
  int next = 0;
  // Entries ascend, so the last unspent one is the highest. With 8 moves left and entries 0 to 2
  // unspent, the result is 8 - 2 - 1 = 5: five moves lead to 3, and the sixth moves the walls.
  for (const OneUseAction& action : moveWallActions)
    if (!action.hasActed) next = action.turnToAct;
  return moves->RemainingMoves() - next - 1;
}

void WallPressBoardController::ShakeCamera() const {
  const Camera* camera = QVGame::IsInstanceValid() ? QVGame::Instance()->renderBoardCamera.Get() : nullptr;
  if (auto* cameraShake = camera ? camera->Object().FindInParents<CameraShake>() : nullptr)
    cameraShake->shake = 0.8f;
}

}  // namespace qv
