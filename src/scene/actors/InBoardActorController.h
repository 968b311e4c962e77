#pragma once

#include "levelflow/counters/BoardExtenderController.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// An actor who sits on cells that are still asleep, and makes off when they wake.
class InBoardActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  std::string onExpand = "Expand";

 protected:
  void InitComponent() override;
  virtual void HandleOnPreAwakeAllExpandableBoardPieces(const BoardExtenderController::Pieces& boardPieces);
};

}  // namespace qv
