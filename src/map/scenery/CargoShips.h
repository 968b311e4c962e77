#pragma once

#include "platform/object/Component.h"

namespace qv {

class Animator;
class CinematicActor;
class GlowLooper;
class ParticleSystem;

// The whale-shaped airship that carries the expedition from planet to planet. Its clips call these methods.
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

// On Drennos, the ship is under a tarpaulin at the end of the path until the last level has been won.
class QuintellarCorvathController : public CargoShip {
 public:
  static void Describe(ClassDescription& is);

  // Starts the take-off and disables the map's input. The map's flow enables it again.
  void TakeOff();

  // Report the end of the scene, immediately or after waitTimeUntilNextPlanetPopup.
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

// On Vellumor, the ship circles over the first clearing, and lands after the first automatic camera movement.
class QuintellarCorvathController : public CargoShip {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void OpenLevelScreen();

  int levelIndex = 4;  // number of the level that the ship opens
};

}  // namespace Vellumor

}  // namespace qv
