/*
 * Advances play from window to window of a large board as the score rises. A score update starts a
 * routine that waits for a stable board and then steps through the windows whose scores have been
 * reached. A step disables the tiles outside the new window and enters the moving state, which
 * slides movingObject to the window's corner and returns to idle. The first window is entered when
 * the game starts, and a win ends the listening.
 */
#include "levelflow/megaboard/StepsMegaBoardLevel.h"

#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "board/layout/LayoutControllers.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"

namespace qv {

void StepsMegaBoardLevel::Describe(ClassDescription& is) {
  is.Extends<MegaBoardLevel>();
  is.Named("StepsMegaBoardLevel");
  is.Field("moveAudioEvent", &StepsMegaBoardLevel::moveAudioEvent);
}

void StepsMegaBoardLevel::AddToLayouts() {
  layout::LayoutControllers::All().Add<StepsMegaBoardLevel>(
      layout::ControllerInfo::MEGA_BOARD_TOKEN,
      [](StepsMegaBoardLevel& level, const layout::ControllerInfo& info, const layout::LayoutBoard& board) {
        for (const layout::WindowInfo& window : info.Windows) {
          Match3BoardPiece* corner = board.PieceAt(window.MinRow, window.MinCol);
          if (!corner || window.MaxRow < window.MinRow || window.MaxCol < window.MinCol)
            board.Refuse("a window is outside the board");
          // The top left cell must exist because it gives the position to move to. The last row
          // and column are inclusive and are cut to the board: with 9 rows, a MaxRow of 12 becomes
          // 8.
          level.levelSteps.push_back({corner->Object(),
                                      {window.Score},
                                      window.MinRow,
                                      std::min(window.MaxRow, board.info.NumRows - 1),
                                      window.MinCol,
                                      std::min(window.MaxCol, board.info.NumCols - 1)});
        }
      },
      [](const layout::ControllerInfo& info) { return !info.Windows.empty(); });
}

void StepsMegaBoardLevel::WhenCreated() {
  // The base method creates fsm, so it must run before a state is added.
  MegaBoardLevel::WhenCreated();
  fsm->AddFSMState(movingToNextStepState);
}

void StepsMegaBoardLevel::InitComponent() {
  MegaBoardLevel::InitComponent();
  if (levelSteps.empty()) return;
  // These subscriptions belong to listening instead of this, so they can be ended while the base
  // class's subscription to tile movement remains.
  ScoreSystem::OnScoreUpdated.Subscribe(&listening, [this] { HandleOnScoreUpdated(); });
  // During the free fall, stay at the window in which the level was won.
  Match3Manager::Instance()->WinConditions()->OnWinChecked.Subscribe(&listening, [this] {
    listening.EndAllOwned();
    scoreCheck.Stop();
  });
  // Start at the first window's corner, so that entering this window covers no distance.
  movingObject->Place().SetPosition(levelSteps.front().positionReference->Place().Position());
  // Wait until the game has started. Before that, matches among the initial tiles are removed on the whole
  // board, not just in the first window.
  Match3Logic::OnStartGame.Subscribe(&listening, [this](int) {
    if (currentStepIndex < 0) MoveToNextStep();
  });
}

void StepsMegaBoardLevel::HandleOnScoreUpdated() {
  // Block swaps immediately, although the move to the next window has to wait for a stable board.
  if (IsNextStepDue()) Match3Manager::Instance()->logic->BlockSwapsUntilStable();
  // One waiting routine is enough, because CheckScore reads the score after the wait and so
  // includes later updates.
  if (!scoreCheck.IsRunning()) scoreCheck = Start(WaitForStableBoard([this] { CheckScore(); }));
}

// One cascade can pass several thresholds. With window scores 0, 1000 and 2000, a jump from 500 to
// 2500 points leads from index 0 to index 2.
void StepsMegaBoardLevel::CheckScore() {
  while (IsNextStepDue()) MoveToNextStep();
}

bool StepsMegaBoardLevel::IsNextStepDue() const {
  // Before the first window, currentStepIndex is -1, so this gives 0 and the unsigned index stays
  // valid.
  const auto next = static_cast<std::size_t>(currentStepIndex + 1);
  return next < levelSteps.size() &&
         Match3Manager::Instance()->scoreSystem->Score() >= levelSteps[next].levelStepCondition.score;
}

bool StepsMegaBoardLevel::MoveToNextStep() {
  if (currentStepIndex + 1 >= std::ssize(levelSteps)) return false;
  ++currentStepIndex;
  // Enable the new window's tiles before moving, so that the stability check on entering idle can
  // find their matches.
  MarkWindow();
  ChangeStateToMoving();
  return true;
}

// Also runs when a tile's moving state changes, since tiles can cross the window's edge. Before
// the first window, the tiles are left as they are.
void StepsMegaBoardLevel::MarkWindow() const {
  if (currentStepIndex < 0) return;
  const LevelStep& step = CurrentStep();
  DisableTilesInRange(step.minMatcheableRow, step.maxMatcheableRow, step.minMatcheableCol,
                      step.maxMatcheableCol);
}

// ---- Moving to the next window ----

void StepsMegaBoardLevel::MovingToNextStepState::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  // Held until Exit clears them, so the level can't be lost during the movement either.
  for (HoldCounter* counter : {&LevelHolds::tileInput, &LevelHolds::hints, &LevelHolds::reshuffle,
                               &Match3Manager::Instance()->LoseCondition()->testBlock})
    holds.emplace_back(*counter, owner);
  if (Level().currentStepIndex > 0 && !Level().moveAudioEvent.empty())
    AudioEventsBroadcaster::SendAudioEvent(Level().moveAudioEvent);
}

void StepsMegaBoardLevel::MovingToNextStepState::EachFrame() {
  Transform& view = Level().movingObject->Place();
  const vec3 goal = Level().CurrentStep().positionReference->Place().Position(), way = goal - view.Position();
  const float stride = Level().movementSpeed * Level().Object().FrameTime();
  // At speed 6 and a frame of 0.02 seconds, the stride is 0.12 units. A shorter distance is
  // completed at once, which avoids overshooting and normalising a zero vector.
  if (glm::length(way) > stride) return view.SetPosition(view.Position() + glm::normalize(way) * stride);
  view.SetPosition(goal);
  Level().ChangeStateToIdle();
}

void StepsMegaBoardLevel::MovingToNextStepState::Exit(FSMState* nextState) {
  FSMState::Exit(nextState);
  holds.clear();
}

}  // namespace qv
