#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// The light over the hub's table, in which a planet appears. It stands on the object of the planet's
// animator, whose clips call it.
class TableHologram : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Slowly as the player comes and goes, quickly between two planets.
  void AppearHologram();
  void HideHologram();
  void QuickAppearHologram();
  void QuickHideHologram();
  // At once and at rest, as if the player had stood there all the time.
  void ResumeHologram();

  void SetActiveHolo(bool shown);

  // The clip says that the empty globe has come to rest: time to fill it with a planet.
  void OnEnterIdlePlanet();
  Event<> OnAtRest;

  Ref<Animator> planet;
  Ref<Animator> _light;
  Ref<Animator> galaxy;  // this and the distortion may be left out
  Ref<Animator> planetDistorsion;
  std::string changePlanetAudioEvent = "BrivoBayPlanetChange";

 private:
  void Switch(bool isIn, bool isQuick);
};

}  // namespace qv
