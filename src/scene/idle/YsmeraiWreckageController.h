#pragma once

#include "characters/creatures/heroine/YsmeraiAnimControllers.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// Ysmerai as a figure in the scenery. She moves to the board whenever sleeping cells (ExpandableBoardPiece)
// are about to be added to it.
class YsmeraiWreckageController : public AbstractIdleActorController, public YsmeraiRelay {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void InitComponent() override;
  virtual void HandleOnPreAwakeAllExpandableBoardPieces(const BoardExtenderController::Pieces&) {
    BackgroundYsmeraiDoOut();
  }
};

}  // namespace qv
