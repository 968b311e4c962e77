#pragma once

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

class GlowLooper;

// The cargo ship under its tarpaulin. It is unveiled when an irregular cage is destroyed. When the player
// leaves the level after the win, the ship takes off before the hub is loaded.
class QuintelarCorvathQuenmarActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // Called at the end of the take-off animation.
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

// A ship that flies in the background of a level. The configuration can be "shortflight", or "still" for a
// parked ship.
class ShipIdleFlyingActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const std::vector<std::string>& configuration) override;
  void DisableEngine();

  std::vector<Ref<SceneObject>> engineObjects;
};

}  // namespace qv
