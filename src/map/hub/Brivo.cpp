/*
 * Drives a robot through two flags of its animator, and sends its beeps when animation clips call
 * the methods registered in Describe.
 */
#include "map/hub/Brivo.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void Brivo::Describe(ClassDescription& is) {
  is.Named("Brivo");
  is.Field("animator", &Brivo::animator, is.FROM_OBJECT);
  is.Field("brivoBeepAudioEvents", &Brivo::brivoBeepAudioEvents);
  is.Field("projectorPoint", &Brivo::projectorPoint);
  is.Method("PlayRandomBeep", &Brivo::PlayRandomBeep);
  is.Method("PlayBackBeep", &Brivo::PlayBackBeep);
  is.Method("OnOutAnimationEnded", &Brivo::OnOutAnimationEnded);
}

void Brivo::EnterScreen() { animator->Set("Enter", true); }

void Brivo::ExitScreen() { animator->Set("Enter", false); }

void Brivo::SetForward(bool forward) {
  // std::exchange stores the new value and returns the old one, so a second GoForward in a row
  // leaves the animator alone.
  if (std::exchange(isForward, forward) != forward) animator->Set("GoToTable", forward);
}

void Brivo::PlayRandomBeep() {
  // With no events listed, the robot stays silent, and Pick never gets an empty list.
  if (!brivoBeepAudioEvents.empty())
    AudioEventsBroadcaster::SendAudioEvent(GetWorld().looks.Pick(brivoBeepAudioEvents));
}

void Brivo::PlayBackBeep() { AudioEventsBroadcaster::SendAudioEvent("BrivoBay_KR6_Brivo_Back"); }

}  // namespace qv
