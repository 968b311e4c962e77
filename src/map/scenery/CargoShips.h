#pragma once

#include "platform/object/Component.h"

namespace qv {

class Animator;
class CinematicActor;
class GlowLooper;
class ParticleSystem;

// The whale that carries the expedition from planet to planet. Its clips call these methods.
class CargoShip : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  void PlayParticle();
  void StopParticle();
  void StartEngine();
  virtual void Disable();

  Ref<Animator> ship;
  Ref<ParticleSystem> sandParticle;
  Ref<GlowLooper> glowLooper;
};

namespace Drennos {

// Here it sleeps under a tarpaulin at the end of the way, until the last level is won.
class QuintellarCorvathController : public CargoShip {
 public:
  static void Describe(ClassDescription& is);

  // Takes a lock of the map's input, which the flow gives back.
  void TakeOff();

  // Reports the scene as over, now or after the wait.
  void ShowCommingSoon();
  void WaitAndShowCommingSoon() { Start(ReportLater()); }

  void Disable() override;

  Ref<Animator> shadow;
  Ref<Animator> cloth;
  Ref<CinematicActor> cinematicActor;
  float waitTimeUntilNextPlanetPopup = 1;

 private:
  Routine ReportLater();
};

}  // namespace Drennos

namespace Vellumor {

// Here it circles over the first clearing, and lands when the camera has glided anywhere.
class QuintellarCorvathController : public CargoShip {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void OpenLevelScreen();

  int levelIndex = 4;  // the number of the level that it opens
};

}  // namespace Vellumor

}  // namespace qv
