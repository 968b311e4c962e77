/*
 * Sends the background figure out as soon as the board announces new pieces.
 */
#include "scene/idle/YsmeraiWreckageController.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void YsmeraiWreckageController::Describe(ClassDescription& is) {
  is.Extends<AbstractIdleActorController>();
  is.Named("YsmeraiWreckageController");
  DescribeFor<YsmeraiWreckageController>(is);
}

void YsmeraiWreckageController::InitComponent() {
  Subscribe();
  // The handler is virtual, so an override in a derived class is called through this same
  // subscription.
  BoardExtenderController::OnPreAwakeAllExpandableBoardPieces.Subscribe(
      this, &YsmeraiWreckageController::HandleOnPreAwakeAllExpandableBoardPieces);
}

}  // namespace qv
