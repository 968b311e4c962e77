/*
 * Plays the sounds and effects of three characters on Drennos. The worm and the bird act when
 * their clips call a method, whereas the speeder follows its own visibility. Sounds go out as
 * named events together with the object they come from. Only the worm keeps state between calls,
 * to tell its two sounds apart.
 */
#include "map/scenery/DesertLife.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/sound/SoundSource.h"

namespace qv {

namespace Drennos {

// Shared by WhenShown and WhenHidden, because the stop has to name the same event as the start.
constexpr const char* SPEEDER_AUDIO_EVENT = "DrennosLayout_Speeder_loop";

void MurkothWormController::Describe(ClassDescription& is) {
  using Own = MurkothWormController;
  is.Named("Drennos.MurkothWormController");
  is.Field("sandParticle", &Own::sandParticle);
  is.Field("shadow", &Own::shadow);
  is.Field("wormInAudioEvent", &Own::wormInAudioEvent);
  is.Field("wormOutAudioEvent", &Own::wormOutAudioEvent);
  is.Field("wormInAnim", &Own::wormInAnim);
  is.Method("EmitParticle", &Own::EmitParticle);
  is.Method("ShowShadow", &Own::ShowShadow);
  is.Method("HideShadow", &Own::HideShadow);
}

// Must be called once per dive and once per emergence, because the flag flips on each call.
// Starting from true, the calls send the in event, the out event, then the in event again. A
// skipped or doubled call would swap the sounds from then on.
void MurkothWormController::EmitParticle() {
  sandParticle->Play();
  AudioEventsBroadcaster::Send3DAudioEvent(wormInAnim ? wormInAudioEvent : wormOutAudioEvent, &Object());
  wormInAnim = !wormInAnim;
}

void YsmeraiSpeederController::Describe(ClassDescription& is) {
  is.Named("Drennos.YsmeraiSpeederController");
  is.Field("audioSource", &YsmeraiSpeederController::audioSource, is.FROM_OBJECT);
}

// Sends the event with the sound source and again with the object, because each of the two sound managers
// handles only one of these calls.
void YsmeraiSpeederController::WhenShown() {
  AudioEventsBroadcaster::Send3DAudioEvent(SPEEDER_AUDIO_EVENT, audioSource.Get());
  AudioEventsBroadcaster::Send3DAudioEvent(SPEEDER_AUDIO_EVENT, &Object());
}

// Ends both sounds that WhenShown may have started: the source is stopped directly, and the event
// sent with the object is stopped by name.
void YsmeraiSpeederController::WhenHidden() {
  audioSource->Stop();
  AudioEventsBroadcaster::Send3DAudioEvent(SPEEDER_AUDIO_EVENT, &Object(), EventOption::STOP);
}

void FerrulakController::Describe(ClassDescription& is) {
  is.Named("Drennos.FerrulakController");
  is.Field("spark", &FerrulakController::spark);
  is.Field("shadow", &FerrulakController::shadow);
  is.Field("biteAudioEvent", &FerrulakController::biteAudioEvent);
  is.Method("OnLand", &FerrulakController::OnLand);
  is.Method("LaunchTriggerEvent", &FerrulakController::LaunchTriggerEvent);
}

void FerrulakController::LaunchTriggerEvent(int trigger) {
  // Clips pass a number, and any value but 0 is ignored: 1 gives neither sound nor sparks.
  if (trigger != 0) return;
  AudioEventsBroadcaster::Send3DAudioEvent(biteAudioEvent, &Object());
  spark->Play();
}

}  // namespace Drennos

}  // namespace qv
