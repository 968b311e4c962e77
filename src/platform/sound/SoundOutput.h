#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

class SoundClip;

// How one voice sounds in this frame.
struct VoiceSound {
  float gain = 1;  // 0 is silent
  float pitch = 1;
  bool loop = false;
  vec3 direction{0, 0,
                 0};  // from the listener to the sound: x right, y up, z ahead; none plays it from everywhere
};

// Where the sounds of the game go. A fixed number of voices can sound at once; who gets one is not decided
// here. Clips may be freed when a call is over.
class SoundOutput {
 public:
  static constexpr int VOICES = 32;

  virtual ~SoundOutput() = default;

  // Gets ready to play this clip without delay.
  virtual void Prepare(const SoundClip&) {}

  // Plays a clip from this second on, in place of whatever the voice plays.
  virtual void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) = 0;
  virtual void Change(int voice, const VoiceSound& sound) = 0;

  // Cuts the voice off. A sound that has come to its end needs no such call.
  virtual void End(int voice) = 0;

  // True if the device has come, or a lost one has come back: all voices are free then, and what still plays
  // has to begin anew.
  virtual bool EachFrame() { return false; }
};

// Makes no sound.
class SilentOutput : public SoundOutput {
 public:
  void Begin(int, const SoundClip&, float, const VoiceSound&) override {}
  void Change(int, const VoiceSound&) override {}
  void End(int) override {}
};

// Makes no sound but a record of what would be heard, for tests.
class RecordingOutput : public SoundOutput {
 public:
  // The paths of all clips that were begun, in order.
  std::vector<std::string> played;

  // What each voice was last told.
  std::array<VoiceSound, VOICES> voices;

  void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) override;
  void Change(int voice, const VoiceSound& sound) override {
    voices[static_cast<std::size_t>(voice)] = sound;
  }
  void End(int voice) override { Change(voice, {.gain = 0}); }
};

// The loudspeakers. They are silent until the system's sound server has answered, for whom nobody waits. A
// line in the log says if there is no sound device.
std::unique_ptr<SoundOutput> OpenSpeakers();

}  // namespace qv
