/*
 * Lets the sound listener follow a marker object. A marker registers itself through
 * MasterSoundManager when it is enabled, and the listener's component then copies its position in
 * each frame.
 */
#include "audio/sonaru/SonaruListener.h"

#include "audio/MasterSoundManager.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

void SetListenerTarget(AudioListenerForSonaru* marker) {
  // Registration is not repeated later, so a marker enabled without a valid manager has no effect.
  if (!MasterSoundManager::IsInstanceValid()) return;
  if (const auto ear = MasterSoundManager::Instance()->moveToSonaruAudioListenerPosition)
    ear->sonaruAudioListener = marker;
}

}  // namespace

void AudioListenerForSonaru::Describe(ClassDescription& is) { is.Named("AudioListenerForSonaru"); }
void AudioListenerForSonaru::WhenEnabled() { SetListenerTarget(this); }
void AudioListenerForSonaru::WhenDisabled() { SetListenerTarget(nullptr); }

void MoveToSonaruAudioListenerPosition::Describe(ClassDescription& is) {
  is.Named("MoveToSonaruAudioListenerPosition");
}

void MoveToSonaruAudioListenerPosition::EachFrame() {
  // Without a marker, the listener stays where it was.
  if (!sonaruAudioListener) return;
  const vec3 position = sonaruAudioListener->Place().Position();
  if (position != Place().Position()) Place().SetPosition(position);
}

}  // namespace qv
