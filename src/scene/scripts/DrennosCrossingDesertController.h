#pragma once

#include <string>

#include "scene/actors/StepWalk.h"

namespace qv {

class AbstractTile;
class ActorLoader;
class Clip;
class ParticleSystem;

// Ysmerai crosses the desert against the wind: one step for each crate that is broken, and a gust of sand in
// her face whenever a blocker grows back. What happens before she is there is lost on her.
class DrennosCrossingDesertController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenDestroyed() override;

  Ref<ActorLoader> ysmeraiLoader;
  Ref<ActorLoader> skivrelLoader;  // he follows her by himself
  Ref<SceneObject> displacementOrigin, displacementEnd;
  float maxSpeed = 0.5f;
  Curve speedCurve{1};                  // over one step
  const Clip* walkAnimation = nullptr;  // as long as a step
  Ref<ParticleSystem> sandStorm;
  std::string windAudioEvent, stopWindAudioEvent, stormAudioEvent;

 private:
  void HandleOnQuickSandTileDestroyed(AbstractTile& tile);
  void DoStep();
  Routine DoSandStormHit();

  StepWalk walk;
  RoutineRef gust;  // one for all blockers that grow back in a frame
};

}  // namespace qv
