#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// The hologram above the hub's table, in which a planet appears. It must be on the same object as the
// planet's animator, whose clips call it.
class TableHologram : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Show and hide the hologram: slowly when the player arrives or leaves, quickly between two planets.
  void AppearHologram();
  void HideHologram();
  void QuickAppearHologram();
  void QuickHideHologram();
  // Shows the hologram immediately, without its opening animation.
  void ResumeHologram();

  void SetActiveHolo(bool shown);

  // Called by the clip when the empty globe has come to rest and can be filled with a planet.
  void OnEnterIdlePlanet();
  Event<> OnAtRest;

  Ref<Animator> planet;
  Ref<Animator> _light;
  Ref<Animator> galaxy;  // optional, like planetDistorsion
  Ref<Animator> planetDistorsion;
  std::string changePlanetAudioEvent = "BrivoBayPlanetChange";

 private:
  void Switch(bool isIn, bool isQuick);
};

}  // namespace qv
