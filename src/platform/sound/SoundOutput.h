#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

class SoundClip;

// How a voice sounds in the current frame.
struct VoiceSound {
  float gain = 1;  // 0 is silent
  float pitch = 1;
  bool loop = false;
  // The direction from the listener to the sound: x right, y up, z ahead. Zero if the sound has no direction.
  vec3 direction{0, 0, 0};
};

// Plays the game's sounds. A fixed number of voices can play at the same time, and the caller decides which
// sound gets a voice. Clips may be freed once a call has returned.
class SoundOutput {
 public:
  static constexpr int VOICES = 32;

  virtual ~SoundOutput() = default;

  // Prepares a clip, so that it can be played without delay.
  virtual void Prepare(const SoundClip&) {}

  // Plays a clip from this time in seconds. Replaces whatever the voice is playing.
  virtual void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) = 0;
  virtual void Change(int voice, const VoiceSound& sound) = 0;

  // Stops the voice immediately. Not necessary for a sound that has come to its end.
  virtual void End(int voice) = 0;

  // Returns true if the sound device has just appeared, or has come back. All voices are free then, and
  // sounds that are still playing must be started again.
  virtual bool EachFrame() { return false; }
};

class SilentOutput : public SoundOutput {
 public:
  void Begin(int, const SoundClip&, float, const VoiceSound&) override {}
  void Change(int, const VoiceSound&) override {}
  void End(int) override {}
};

// Makes no sound, but records what would be heard, for tests.
class RecordingOutput : public SoundOutput {
 public:
  // The paths of all clips that were started, in order.
  std::vector<std::string> played;

  // The last values for each voice.
  std::array<VoiceSound, VOICES> voices;

  void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) override;
  void Change(int voice, const VoiceSound& sound) override {
    voices[static_cast<std::size_t>(voice)] = sound;
  }
  void End(int voice) override { Change(voice, {.gain = 0}); }
};

// Opens the system's sound device. The game doesn't wait for the sound server to respond, and is silent until
// then. Logs a warning if there is no sound device.
std::unique_ptr<SoundOutput> OpenSpeakers();

}  // namespace qv
