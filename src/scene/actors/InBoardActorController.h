#pragma once

#include "levelflow/counters/BoardExtenderController.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// An actor that sits on sleeping cells and leaves when they wake up.
class InBoardActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  std::string onExpand = "Expand";

 protected:
  void InitComponent() override;
  virtual void HandleOnPreAwakeAllExpandableBoardPieces(const BoardExtenderController::Pieces& boardPieces);
};

}  // namespace qv
