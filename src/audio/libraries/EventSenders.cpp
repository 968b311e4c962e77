/*
 * Lets objects raise sound events by name through AudioEventsBroadcaster, either as plain events
 * or as 3D events tied to a source or an object. SendAudioEvent does so at once, whereas
 * AudioSourceEventSender looks up a source when created, can start a timed routine when started,
 * and can send a stop when destroyed. The other two classes only register a clip field.
 */
#include "audio/libraries/EventSenders.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void SendAudioEvent::Describe(ClassDescription& is) {
  is.Named("SendAudioEvent");
  is.Field("audioEventName", &SendAudioEvent::audioEventName);
  is.Field("playOnAwake", &SendAudioEvent::playOnAwake);
  is.Field("sendAs3DEvent", &SendAudioEvent::sendAs3DEvent);
  is.Method("PlaySound", &SendAudioEvent::PlaySound);
}

void SendAudioEvent::WhenCreated() {
  if (playOnAwake) PlaySound();
}

void SendAudioEvent::PlaySound() {
  if (sendAs3DEvent)
    AudioEventsBroadcaster::Send3DAudioEvent(audioEventName, &Object());
  else
    AudioEventsBroadcaster::SendAudioEvent(audioEventName);
}

void AudioSourceEventSender::Describe(ClassDescription& is) {
  is.Named("AudioSourceEventSender");
  is.Field("eventName", &AudioSourceEventSender::eventName);
  is.Field("startDelay", &AudioSourceEventSender::startDelay);
  is.Field("loop", &AudioSourceEventSender::loop);
  is.Field("playOnStart", &AudioSourceEventSender::playOnStart);
  is.Field("stopOnDestry", &AudioSourceEventSender::stopOnDestry);
  is.Field("sendAs3DSound", &AudioSourceEventSender::sendAs3DSound);
  is.Method("SendEvent", &AudioSourceEventSender::SendEvent);
}

void AudioSourceEventSender::WhenCreated() { audioSource = Object().Find<SoundSource>(); }

void AudioSourceEventSender::WhenStarted() {
  if (playOnStart) Start(SendInTime());
}

Routine AudioSourceEventSender::SendInTime() {
  // The delay precedes each event, including the first: with startDelay 2 and loop set, events
  // come after about 2, 4 and 6 seconds. loop is read after each event, so clearing it ends the
  // routine.
  do {
    co_await Seconds(startDelay);
    SendEvent();
  } while (loop);
}

void AudioSourceEventSender::Send(const std::string& name) {
  // A 3D event uses the SoundSource found in WhenCreated, or the object itself if there is none.
  if (!sendAs3DSound)
    AudioEventsBroadcaster::SendAudioEvent(name);
  else if (audioSource)
    AudioEventsBroadcaster::Send3DAudioEvent(name, audioSource.Get());
  else
    AudioEventsBroadcaster::Send3DAudioEvent(name, &Object());
}

void AudioSourceEventSender::WhenDestroyed() {
  if (!stopOnDestry) return;
  // The 3D case raises a separate event, so "Engine" needs a matching "Engine_Stop". Otherwise the
  // same event is sent with STOP.
  if (sendAs3DSound)
    Send(eventName + "_Stop");
  else
    AudioEventsBroadcaster::SendAudioEvent(eventName, EventOption::STOP);
}

void BasicMusicSound::Describe(ClassDescription& is) {
  is.Named("BasicMusicSound");
  is.Field("musicClip", &BasicMusicSound::musicClip);
}

void SoundPlayer::Describe(ClassDescription& is) {
  is.Named("SoundPlayer");
  is.Field("beepSound", &SoundPlayer::beepSound);
}

}  // namespace qv
