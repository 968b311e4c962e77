#pragma once

#include <string>

#include "effects/base/DestroyEffect.h"

namespace qv {

// An effect that is nothing but one light that flies to one tile and hits it.
class TrailDestroyEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> trailPrefab;
  float effectTravelTime = 1;

 protected:
  TrailDestroyEffect() = default;

  // An ordinary tile or a power tile lights up and goes a moment later; anything else is only broken.
  Routine HitAndFinish();

  Ref<AbstractTile> targetTile;
};

// From a crystal bomb straight to its best target.
class TrailLinearDestroyEffect : public TrailDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine MoveTrailAndDestroyTarget();
};

// From any tile to the one that the launcher names, on a curve through the scenery. The effect itself flies.
class TrailBezierDestroyEffect : public TrailDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // Objects of the scene: the board's camera, the scenery's, and what the curve is pulled towards.
  std::string ortographicCameraName;
  std::string perspectiveCameraName;
  std::string middlePointName;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine MoveTrailAndDestroyTarget();
};

}  // namespace qv
