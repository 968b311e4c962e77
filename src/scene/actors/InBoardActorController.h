#pragma once

#include "levelflow/counters/BoardExtenderController.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// An actor that sits on sleeping cells (ExpandableBoardPiece) and leaves when they are added to the board.
class InBoardActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  std::string onExpand = "Expand";

 protected:
  void InitComponent() override;
  virtual void HandleOnPreAwakeAllExpandableBoardPieces(const BoardExtenderController::Pieces& boardPieces);
};

}  // namespace qv
