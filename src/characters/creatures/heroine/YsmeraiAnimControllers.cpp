/*
 * Moves the heroine between her two models and plays her animations. For a cage, DoDestroy places
 * the board model and sends the background model out. From there the animation clips drive the
 * sequence: the end of one model's exit triggers the entry of the other, and the strike breaks the
 * cage. The controller for capsules has only the board model and just sets triggers on it.
 */
#include "characters/creatures/heroine/YsmeraiAnimControllers.h"

#include "engine/cages/CagePanel.h"
#include "engine/flow/BoardSpace.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void YsmeraiRelay::BackgroundYsmeraiDoOut() { backgroundYsmeraiAnimator->Trigger(backgroundExitTrigger); }

void YsmeraiRelay::OnBackgroundYsmeraiExit() { boardYsmeraiAnimator->Trigger(boardEnterTrigger); }

void YsmeraiRelay::OnBoardYsmeraiExit() { backgroundYsmeraiAnimator->Trigger(backgroundEnterTrigger); }

// ---- At a cage ----

void YsmeraiWreckageAnimController::Describe(ClassDescription& is) {
  is.Named("YsmeraiWreckageAnimController");
  DescribeFor<YsmeraiWreckageAnimController>(is);
  is.Method("OnYsmeraiDestroy", &YsmeraiWreckageAnimController::OnYsmeraiDestroy);
}

// Only the idle state of the background model counts, so she isn't at home while that model is
// still entering or leaving.
bool YsmeraiWreckageAnimController::IsAtHome() const { return backgroundYsmeraiAnimator->IsIn("Idle"); }

void YsmeraiWreckageAnimController::DoDestroy(CagePanel& cage) {
  currentCageToDestroy = cage;
  // For a cage 3 cells wide, this is the point at CellOffset(0, 3) from its origin.
  const vec3 cornerUpRight = cage.Place().ToWorld(CellOffset(0, static_cast<float>(cage.HorizontalSize())));
  // The model is placed before the exit starts, so that it is already at the cage when its entry
  // is triggered.
  SetPositionYsmeraiInBoard(QVGame::Instance()->ortographicCamera->WorldToScreen(cornerUpRight));
  BackgroundYsmeraiDoOut();
}

void YsmeraiWreckageAnimController::SetPositionYsmeraiInBoard(vec3 screenPosition) const {
  // Cage and model are drawn by different cameras. The screen position links them: it is turned
  // back into a world position for the model's camera, and the offset is added in that world.
  const Camera& stage = *QVGame::Instance()->worldMiddleGroundCamera;
  boardYsmeraiAnimator->Place().SetPosition(stage.ScreenToWorld(screenPosition) + offset);
}

void YsmeraiWreckageAnimController::OnYsmeraiDestroy() {
  // The clip calls this some time after DoDestroy, and the cage may be gone by then.
  if (currentCageToDestroy) currentCageToDestroy->DestroyCagePanel();
}

// ---- With capsules ----

void YsmeraiDropperAnimController::Describe(ClassDescription& is) {
  is.Named("YsmeraiDropperAnimController");
  is.Field("boardYsmeraiAnimator", &YsmeraiDropperAnimController::boardYsmeraiAnimator);
}

void YsmeraiDropperAnimController::YsmeraiDoAction() const { boardYsmeraiAnimator->Trigger("Action"); }

void YsmeraiDropperAnimController::YsmeraiDoWin() const { boardYsmeraiAnimator->Trigger("Win"); }

}  // namespace qv
