#pragma once

#include "levelflow/shrinking/DynamicBoardController.h"

namespace qv {

class AsteroidWormAnimationsController;

// A board that a worm eats from below, one row at a bite.
class AsteroidWormDestroyerController : public DynamicBoardController {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  float biteTime = 0.4f;
  Ref<AsteroidWormAnimationsController> animationsController;

  void InitComponent() override;
  void StartAction(int actionsToLaunch) override;

  // Where the lowest row that is left begins.
  vec3 GetTargetBoardPiecePosition() const;

 protected:
  void AnnounceStep(const ToDestroyListsContainer& step) override;

 private:
  bool EatsFromBelow() const;
};

}  // namespace qv
