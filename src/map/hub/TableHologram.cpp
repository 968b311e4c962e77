/*
 * Drives the hologram's animators through their "In" and "Quick" parameters and their objects'
 * active state. Showing and hiding both go through Switch, which keeps the planet and the light in
 * step, while the galaxy is triggered only by the slow variants. When the planet's clip reports
 * that it is at rest, OnEnterIdlePlanet tells the subscribers and turns the distortion on, which
 * QuickHideHologram turns off again.
 */
#include "map/hub/TableHologram.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void TableHologram::Describe(ClassDescription& is) {
  is.Named("TableHologram");
  is.Field("planet", &TableHologram::planet, is.FROM_OBJECT);
  is.Field("light", &TableHologram::_light);
  is.Field("galaxy", &TableHologram::galaxy);
  is.Field("planetDistorsion", &TableHologram::planetDistorsion);
  is.Field("changePlanetAudioEvent", &TableHologram::changePlanetAudioEvent);
  is.Method("OnEnterIdlePlanet", &TableHologram::OnEnterIdlePlanet);
}

void TableHologram::AppearHologram() {
  SetActiveHolo(true);
  Switch(true, false);
  if (galaxy) galaxy->Trigger("Start");
}

void TableHologram::HideHologram() {
  Switch(false, false);
  if (galaxy) galaxy->Trigger("Exit");
}

void TableHologram::QuickAppearHologram() { Switch(true, true); }

void TableHologram::QuickHideHologram() {
  if (planetDistorsion) planetDistorsion->Object().SetActive(false);
  Switch(false, true);
}

void TableHologram::ResumeHologram() {
  SetActiveHolo(true);
  // "In" must agree with the clips started below, because the animators keep this value after the
  // jump. Going around Switch also avoids the planet change sound.
  for (const Ref<Animator>& part : {planet, _light}) part->Set("In", true);
  planet->Play("Idle");
  _light->Play("On");
}

void TableHologram::Switch(bool isIn, bool isQuick) {
  if (isIn) AudioEventsBroadcaster::SendAudioEvent(changePlanetAudioEvent);
  for (const Ref<Animator>& part : {planet, _light}) {
    part->Set("In", isIn);
    part->Set("Quick", isQuick);
  }
}

void TableHologram::SetActiveHolo(bool shown) {
  for (const Ref<Animator>& part : {planet, _light, galaxy})
    if (part) part->Object().SetActive(shown);
}

void TableHologram::OnEnterIdlePlanet() {
  // Subscribers run first, so they can fill the globe before the distortion appears.
  OnAtRest();
  if (planetDistorsion) planetDistorsion->Object().SetActive(true);
}

}  // namespace qv
