#pragma once

#include <string>

#include "effects/base/DestroyEffect.h"

namespace qv {

// Base class of effects that consist of a single trail, which flies to a tile and hits it.
class TrailDestroyEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> trailPrefab;
  float effectTravelTime = 1;

 protected:
  TrailDestroyEffect() = default;

  // Highlights a normal tile or a power tile and destroys it a moment later. Other tiles are destroyed
  // immediately, except for blockers, which don't break.
  Routine HitAndFinish();

  Ref<AbstractTile> targetTile;
};

// Flies from a crystal bomb straight to its best target.
class TrailLinearDestroyEffect : public TrailDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine MoveTrailAndDestroyTarget();
};

// Flies from any tile to the target tile of the launch parameters, on a curve through the scenery. The
// effect's own object moves.
class TrailBezierDestroyEffect : public TrailDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // Names of scene objects: the board's camera, the scenery's camera and the control point of the curve.
  std::string ortographicCameraName;
  std::string perspectiveCameraName;
  std::string middlePointName;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine MoveTrailAndDestroyTarget();
};

}  // namespace qv
