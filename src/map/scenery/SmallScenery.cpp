/*
 * Four independent behaviours for scenery: starting animations when the camera touches a trigger,
 * rotating an object, passing a planet's name to an animator, and loading a scene. They share no
 * state. The first two are driven by contacts and frames, the other two by calls to their
 * registered methods.
 */
#include "map/scenery/SmallScenery.h"

#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Box.h"
#include "platform/touch/Contact.h"

namespace qv {

void TriggerCamera::Describe(ClassDescription& is) {
  is.Named("TriggerCamera");
  is.Field("triggers", &TriggerCamera::triggers);
  is.Field("animators", &TriggerCamera::animators);
}

void TriggerCamera::WhenCreated() {
  // The lists are matched by index, so a difference in length is reported at creation rather than
  // at the first contact.
  if (triggers.size() != animators.size())
    throw std::out_of_range("The two arrays must have the same length");
}

void TriggerCamera::WhenTouched(const Contact& contact) {
  // Contacts with objects that aren't in the list are ignored. The position found picks both the
  // animator and the sound: the third trigger has place 2 and sends "DrennosMap_TriggerClip2".
  // Reordering the triggers therefore changes their sounds too.
  const auto found = std::find(triggers.begin(), triggers.end(), &contact.object);
  if (found == triggers.end() || triggers.size() != animators.size()) return;
  const auto place = found - triggers.begin();
  animators[place]->Trigger("Start");
  AudioEventsBroadcaster::SendAudioEvent(Format("DrennosMap_TriggerClip{}", place));
  // Without its box the trigger can't be touched again, which keeps the animation from restarting.
  contact.box.SetEnabled(false);
}

void PlanetRotation::Describe(ClassDescription& is) {
  is.Named("PlanetRotation");
  is.Field("xAsis", &PlanetRotation::xAsis);
  is.Field("yAsis", &PlanetRotation::yAsis);
  is.Field("zAsis", &PlanetRotation::zAsis);
  is.Field("rotationSpeedX", &PlanetRotation::rotationSpeedX);
  is.Field("rotationSpeedY", &PlanetRotation::rotationSpeedY);
  is.Field("rotationSpeedZ", &PlanetRotation::rotationSpeedZ);
}

void PlanetRotation::EachFrame() {
  const vec3 step = vec3(rotationSpeedX, rotationSpeedY, rotationSpeedZ) * Object().FrameTime();
  // The modulo keeps angles from 0 up to 360, also for negative speeds: 350 plus 15 becomes 5, and
  // 5 minus 15 becomes 350. The flags then count as 1 or 0, which clears the axes that are off.
  targetRotation = glm::mod(targetRotation + step, 360.0f) * vec3(xAsis, yAsis, zAsis);
  Place().SetLocalAngles(targetRotation);
}

void PlanetsAnimationController::Describe(ClassDescription& is) {
  is.Named("PlanetsAnimationController");
  is.Field("myAnimator", &PlanetsAnimationController::myAnimator, is.FROM_TREE);
  is.Method("Animate", &PlanetsAnimationController::Animate);
}

void PlanetsAnimationController::Animate(std::string planet) { myAnimator->Trigger(planet); }

void GotoMap::Describe(ClassDescription& is) {
  is.Named("GotoMap");
  is.Field("scene", &GotoMap::scene);
  is.Method("LoadMap", &GotoMap::LoadMap);
}

void GotoMap::LoadMap() { LoadingScreen::Instance()->LoadScene(scene); }

}  // namespace qv
