/*
 * Runs two popups that close themselves after a delay, one listing the goals and one celebrating a
 * win. Both start a CloseSoon routine when their entry animation ends, and that routine waits for
 * waitTime seconds. The goals popup can also be closed earlier, so it uses isQuitting to request
 * its exit only once. The win popup gets its text from FreeFallViewConfigurator and places a
 * separate celebration scene in the world.
 */
#include "screens/level/popups/Banners.h"

#include "board/Board.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/QVGame.h"
#include "levelflow/goals/LevelCompletedTextController.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "screens/level/goals/TargetGoalUI.h"
#include "screens/level/hud/GameUiController.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// ---- Before play ----

void ObjectivePanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("ObjectivePanelWindowLogic");
  is.Field("goalConfigurator", &ObjectivePanelWindowLogic::goalConfigurator, is.FROM_TREE);
  is.Field("waitTime", &ObjectivePanelWindowLogic::waitTime);
  is.Method("OnObjectiveAnimationOut", &ObjectivePanelWindowLogic::OnObjectiveAnimationOut);
}

void ObjectivePanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  // Without a match manager or an active board, the popup still opens, but its goals aren't filled
  // in.
  const Board* board = Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->ActiveBoard() : nullptr;
  if (goalConfigurator && board) goalConfigurator->ShowGoals(board->levelPosition);
  QuorvaneWindowLogic::WindowPreShow(window, forward);
}

void ObjectivePanelWindowLogic::WindowAnimationEnded(Window& window, GUIAnimationContext context) {
  // Other animations end here too, so the countdown must start only after the entry.
  if (context == GUIAnimationContext::Entry) Start(CloseSoon());
  QuorvaneWindowLogic::WindowAnimationEnded(window, context);
}

Routine ObjectivePanelWindowLogic::CloseSoon() {
  co_await Seconds(waitTime);
  OnObjectiveAnimationOut();
}

void ObjectivePanelWindowLogic::OnObjectiveAnimationOut() {
  // The timer and a direct call can both get here, and only the first presses the exit button.
  if (!std::exchange(isQuitting, true)) ExitButton();
}

// Raises OnObjectivePanelClosed here, so that the level starts no matter how the popup is closed.
void ObjectivePanelWindowLogic::WindowPreHide(Window& window, bool forward) {
  // Covers closing by other means. If waitTime is 2 and the popup is closed after 1 second, the
  // timer then finds the flag set and doesn't exit again.
  isQuitting = true;
  OnObjectivePanelClosed();
  QuorvaneWindowLogic::WindowPreHide(window, forward);
}

// ---- Won ----

void FreeFallViewConfigurator::Describe(ClassDescription& is) {
  is.Named("FreeFallViewConfigurator");
  is.Field("goalCompletedText", &FreeFallViewConfigurator::goalCompletedText);
}

void FreeFallViewConfigurator::DynamicConfigure(const WindowViewConfiguration&) {
  const GameUiController* hud = GameUiController::Current();
  // Without the level's interface there are no win conditions to describe, so the label keeps its
  // text. The same happens if there is no text controller.
  if (!hud) return;
  if (const auto& texts = QVGame::Instance()->levelCompletedTextController)
    goalCompletedText->text = texts->GetText(hud->CurrentWinConditions());
}

void FreeFallPanelWindowLogic::Describe(ClassDescription& is) {
  is.Named("FreeFallPanelWindowLogic");
  is.Field("waitTime", &FreeFallPanelWindowLogic::waitTime);
}

void FreeFallPanelWindowLogic::WindowPreShow(Window&, bool) {
  // The celebration has its own camera, so place it far away from everything else.
  constexpr vec3 OFF_STAGE{12000, -1000, 0};
  // Every robot other than J6W3 gets the KR6 celebration.
  const char* path = RobotOfCurrentChapter() == BrivoEnum::J6W3 ? j6w3WinAnimationPath : kr6WinAnimationPath;
  // If the template isn't found, the popup opens without a celebration and celebrationInstance
  // stays unset.
  if (const SceneObject* celebration = FindTemplate(path))
    celebrationInstance = GetWorld().Instantiate(*celebration, OFF_STAGE);
}

void FreeFallPanelWindowLogic::WindowAnimationEnded(Window&, GUIAnimationContext context) {
  if (context == GUIAnimationContext::Entry) Start(CloseSoon());
}

Routine FreeFallPanelWindowLogic::CloseSoon() {
  co_await Seconds(waitTime);
  // Closes by this window's own id, so the call names this popup and not whichever is on top.
  WindowManager::Instance()->ClosePopup(GetWindow()->Id());
}

}  // namespace qv
