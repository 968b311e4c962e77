#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class AbstractBoardPiece;
class DestroyEffectDetector;

// One aimed shot of the blaster: at a tile, at a cage through its invisible tile, or at a cell that has no
// tile. A target that goes by itself while the sights close on it cancels the shot.
class BlasterDestroy : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  BlasterDestroy() : QVDestroyEffect("Blaster") {}

  Ref<SceneObject> blasterAimObject;  // below the effect; it follows the target and outlives the effect
  // ---- Times, in seconds ----
  float animDuration = 3;  // of taking aim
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
