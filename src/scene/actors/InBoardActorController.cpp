/*
 * Waits for the board extender's event, then unsubscribes and fires the onExpand trigger.
 */
#include "scene/actors/InBoardActorController.h"

#include "platform/describe/Describe.h"

namespace qv {

void InBoardActorController::Describe(ClassDescription& is) {
  is.Extends<AbstractIdleActorController>();
  is.Named("InBoardActorController");
  is.Field("onExpand", &InBoardActorController::onExpand);
}

void InBoardActorController::InitComponent() {
  Subscribe();
  BoardExtenderController::OnPreAwakeAllExpandableBoardPieces.Subscribe(
      this, &InBoardActorController::HandleOnPreAwakeAllExpandableBoardPieces);
}

// The pieces aren't examined, so the actor reacts whichever cells are about to be added.
void InBoardActorController::HandleOnPreAwakeAllExpandableBoardPieces(
    const BoardExtenderController::Pieces&) {
  Unsubscribe();
  Trigger(onExpand);
}

}  // namespace qv
