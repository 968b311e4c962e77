#pragma once

#include "characters/creatures/heroine/YsmeraiAnimControllers.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// Ysmerai as a part of the scenery. Whenever sleeping cells are about to wake, she goes up to the board.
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
