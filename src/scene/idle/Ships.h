#pragma once

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

class GlowLooper;

// The cargo ship under its tarpaulin. A broken lattice unveils it; when the player leaves the won level it
// takes off, and only then the hub follows.
class QuintelarCorvathQuenmarActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // For the end of its flight.
  void ExitCorvathAnimation();

  Ref<Animator> tarpAnimator;
  Ref<GlowLooper> glowLooper;
  std::string unveilAudioEvent = "QuintelarCorvathUnveil", flyAudioEvent = "QuintelarCorvathTakeOff";

 protected:
  void InitComponent() override;

 private:
  void Unveil();
  void TakeOff();
};

// A flyer that keeps the level company. Its configuration may be "shortflight", or "still" for one that is
// parked.
class ShipIdleFlyingActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const std::vector<std::string>& configuration) override;
  void DisableEngine();

  std::vector<Ref<SceneObject>> engineObjects;
};

}  // namespace qv
