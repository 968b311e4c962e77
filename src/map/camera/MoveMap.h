#pragma once

#include "map/flow/FlowAction.h"

namespace qv {

// The step of the flow that lets the camera glide to the next node after a new level was won.
class MoveMap : public FlowAction {
 public:
  static void Describe(ClassDescription& is);

  void Init() override;
  bool CheckCondition() override;
  void Action() override;

 private:
  void HandleOnAutoMovingEnded(bool wasInterrupted);

  int nextLevelIndex = 0;
};

}  // namespace qv
