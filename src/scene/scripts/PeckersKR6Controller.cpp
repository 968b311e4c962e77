/*
 * Sends "Enter" triggers to two bird actors in turn, each after a random pause. One run of the
 * Enter routine fires one trigger and ends; the next run begins when EndedPeckers is called.
 */
#include "scene/scripts/PeckersKR6Controller.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void PeckersKR6Controller::Describe(ClassDescription& is) {
  using Self = PeckersKR6Controller;
  is.Named("PeckersKR6Controller");
  is.Field("downPeckersLoader", &Self::downPeckersLoader);
  is.Field("upPeckersLoader", &Self::upPeckersLoader);
  is.Field("delayBetweenAnims", &Self::delayBetweenAnims);
  is.Field("moveAudioEvent", &Self::moveAudioEvent);
  is.Method("EndedPeckers", &Self::EndedPeckers);
}

void PeckersKR6Controller::WhenDestroyed() {
  AudioEventsBroadcaster::SendAudioEvent(moveAudioEvent, EventOption::STOP);
}

Routine PeckersKR6Controller::Enter() {
  // With the default of 4, the pause lies between 2 and 4 seconds.
  co_await Seconds(RandomSeconds(vec2(delayBetweenAnims / 2, delayBetweenAnims)));
  // The flag starts as false, so the first trigger goes to upPeckersLoader.
  FireTrigger(upPeckersEntered ? downPeckersLoader : upPeckersLoader, "Enter");
  upPeckersEntered = !upPeckersEntered;
}

}  // namespace qv
