#pragma once

#include "levelflow/shrinking/DynamicBoardController.h"

namespace qv {

class AsteroidWormAnimationsController;

// Controls a board that a worm eats from below, one row per bite.
class AsteroidWormDestroyerController : public DynamicBoardController {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  float biteTime = 0.4f;
  Ref<AsteroidWormAnimationsController> animationsController;

  void InitComponent() override;
  void StartAction(int actionsToLaunch) override;

  // Returns the position of the first cell in the lowest remaining row.
  vec3 GetTargetBoardPiecePosition() const;

 protected:
  void AnnounceStep(const ToDestroyListsContainer& step) override;

 private:
  bool EatsFromBelow() const;
};

}  // namespace qv
