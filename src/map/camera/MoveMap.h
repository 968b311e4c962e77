#pragma once

#include "map/flow/MapStep.h"

namespace qv {

// The step of the flow that lets the camera glide to the next node after a new level was won.
class MoveMap : public MapStep {
 public:
  static void Describe(ClassDescription& is);

  bool CheckCondition() override { return CameFromNewWin() && NextLevel().index < NodeCount() - 1; }
  void Action() override;
};

}  // namespace qv
