#pragma once

#include <string>

#include "scene/actors/StepWalk.h"

namespace qv {

class AbstractTile;
class ActorLoader;
class Clip;
class ParticleSystem;

// Ysmerai crosses the desert against the wind. She takes a step for each destroyed crate, and is hit by a
// gust of sand whenever a blocker grows back. Events before her actor has loaded don't affect her.
class DrennosCrossingDesertController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenDestroyed() override;

  Ref<ActorLoader> ysmeraiLoader;
  Ref<ActorLoader> skivrelLoader;  // not used here, because this actor follows Ysmerai on its own
  Ref<SceneObject> displacementOrigin, displacementEnd;
  float maxSpeed = 0.5f;
  Curve speedCurve{1};                  // speed over the course of one step, as a fraction of maxSpeed
  const Clip* walkAnimation = nullptr;  // its length is the duration of one step
  Ref<ParticleSystem> sandStorm;
  std::string windAudioEvent, stopWindAudioEvent, stormAudioEvent;

 private:
  void HandleOnQuickSandTileDestroyed(AbstractTile& tile);
  void DoStep();
  Routine DoSandStormHit();

  StepWalk walk;
  // Runs until the end of the frame, so that there is only one gust even if several blockers grow back.
  RoutineRef gust;
};

}  // namespace qv
