/*
 * Keeps the state of one sound and adds it to or removes it from the world's Sounds, which
 * advances its time and gives it a voice. The started clip stays set during a pause, while
 * `isPlaying` is true only between Add and Remove.
 */
#include "platform/sound/SoundSource.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/Sounds.h"

namespace qv {

void SoundSource::Describe(ClassDescription& is) {
  is.Named("SoundSource");
  is.Field("clip", &SoundSource::clip);
  is.Field("group", &SoundSource::group);
  is.Field("volume", &SoundSource::volume);
  is.Field("pitch", &SoundSource::pitch);
  is.Field("pan", &SoundSource::pan);
  is.Field("loop", &SoundSource::loop);
  is.Field("playsWhenEnabled", &SoundSource::playsWhenEnabled);
  is.Field("inSpace", &SoundSource::inSpace);
  is.Field("nearDistance", &SoundSource::nearDistance);
  is.Field("farDistance", &SoundSource::farDistance);
  is.Method("Play", &SoundSource::Play);
  is.Method("Stop", &SoundSource::Stop);
  is.Method("Pause", &SoundSource::Pause);
  is.Method("Resume", &SoundSource::Resume);
}

void SoundSource::Play() {
  Stop();
  if (!clip || !IsActiveAndEnabled()) return;
  playing = clip;
  time = 0;
  Resume();
}

void SoundSource::Stop() {
  if (playing) End(false);
}

void SoundSource::End(bool finished) {
  // A paused source has already been removed.
  if (isPlaying) GetWorld().Get<Sounds>().Remove(*this, finished);
  isPlaying = false;
  playing = nullptr;
  time = 0;
  // Raised last, when the state is cleared, so that a subscriber can start the next sound.
  onEnded(finished);
}

void SoundSource::Pause() {
  if (!isPlaying) return;
  isPlaying = false;
  GetWorld().Get<Sounds>().Remove(*this, false);
}

void SoundSource::Resume() {
  if (!playing || isPlaying) return;
  isPlaying = isNew = true;
  GetWorld().Get<Sounds>().Add(*this);
}

void SoundSource::SetTime(float seconds) {
  if (!playing) return;
  time = std::clamp(seconds, 0.0f, playing->Length());
  if (!isPlaying) return;
  // A voice takes a position only when it begins, so the source is removed and added again. This
  // doesn't raise onEnded.
  Pause();
  Resume();
}

void SoundSource::WhenEnabled() {
  if (playsWhenEnabled) Play();
}

void SoundSource::WhenDisabled() { Stop(); }

void SoundListener::Describe(ClassDescription& is) { is.Named("SoundListener"); }

void SoundListener::WhenEnabled() { GetWorld().Get<Sounds>().listeners.push_back(this); }

// The order of the others is kept, so the listener enabled before this one takes over again.
void SoundListener::WhenDisabled() { std::erase(GetWorld().Get<Sounds>().listeners, this); }

}  // namespace qv
