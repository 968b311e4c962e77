#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class AbstractBoardPiece;
class DestroyEffectDetector;

// One shot of the blaster booster at a tile, at a cage (through its auxiliary tile) or at a cell without a
// tile. If the target disappears while the blaster is aiming, the shot is cancelled.
class BlasterDestroy : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  BlasterDestroy() : QVDestroyEffect("Blaster") {}

  Ref<SceneObject> blasterAimObject;  // starts as the effect's child, but outlives it; follows the target
  // ---- Times, in seconds ----
  float animDuration = 3;  // for aiming
  float postShotWait = 1;
  float cameraShakeDuration = 0.5f;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
  void Launch() { Start(LogicChain()); }

 private:
  Routine LogicChain();
  void TakeAim();
  void Shoot();

  Ref<AbstractBoardPiece> targetPiece;
  Ref<DestroyEffectDetector> detector;
};

}  // namespace qv
