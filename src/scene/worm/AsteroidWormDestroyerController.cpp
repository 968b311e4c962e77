/*
 * Joins the steps of a shrinking board to the worm's bites. InitComponent hands the board to the
 * animations controller, and AnnounceStep later launches a bite of one row for a step that
 * destroys pieces. Bites are launched only if the board has exactly one reduction and it runs from
 * bottom to top.
 */
#include "scene/worm/AsteroidWormDestroyerController.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardData.h"
#include "board/layout/LayoutControllers.h"
#include "platform/describe/Describe.h"
#include "scene/worm/AsteroidWormAnimationsController.h"

namespace qv {

void AsteroidWormDestroyerController::Describe(ClassDescription& is) {
  using Worm = AsteroidWormDestroyerController;
  is.Extends<DynamicBoardController>();
  is.Named("AsteroidWormDestroyerController");
  is.Field("biteTime", &Worm::biteTime);
  is.Field("animationsController", &Worm::animationsController, is.FROM_OBJECT);
}

void AsteroidWormDestroyerController::AddToLayouts() {
  layout::LayoutControllers::All().Add<AsteroidWormDestroyerController>(layout::ControllerInfo::WORM_TOKEN,
                                                                        Fill);
}

void AsteroidWormDestroyerController::InitComponent() {
  DynamicBoardController::InitComponent();
  // The bite in AnnounceStep also lasts biteTime, which keeps the teeth and the board's reduction
  // in step.
  reduceDuration = biteTime;
  animationsController->SetBoard(*grid);
}

bool AsteroidWormDestroyerController::EatsFromBelow() const {
  // The size is tested first because front() must not be called on an empty list.
  return reductions.size() == 1 && reductions.front().reduction == ReduceKind::BottomToTop;
}

void AsteroidWormDestroyerController::StartAction(int actionsToLaunch) {
  DynamicBoardController::StartAction(actionsToLaunch);
  // The base class has already started the action, and the message doesn't stop it. AnnounceStep
  // makes the same test and leaves out the bites.
  if (!EatsFromBelow())
    LogError(
        "The AsteroidWormAnimationsController and the AsteroidWormDestroyerController don't work with this "
        "setup. One and only one BotToTop destruction is the working setup");
}

// Starts the bite before the row disappears, so that the teeth have just passed through it by then.
void AsteroidWormDestroyerController::AnnounceStep(const ToDestroyListsContainer& step) {
  if (EatsFromBelow() && !step.toDestroyPieces.empty())
    animationsController->LaunchBite(GetTargetBoardPiecePosition(), 1, biteTime);
}

vec3 AsteroidWormDestroyerController::GetTargetBoardPiecePosition() const {
  // The highest row number is the lowest row, so the search goes upwards and skips empty cells. If
  // rows 8 and 7 of nine are empty, the leftmost piece in row 6 is chosen.
  for (int row = grid->numRows - 1; row >= 0; --row)
    for (int column = 0; column < grid->numColumns; ++column)
      if (const AbstractBoardPiece* piece = grid->At(row, column)) return piece->Place().Position();
  // Reached only when the board has no pieces left.
  return {0, 0, 0};
}

}  // namespace qv
