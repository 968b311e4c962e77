#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;

// Plays sounds for an object, one clip at a time, and only while it is enabled on an active object. Sounds
// use real time, so they continue while the game is paused.
class SoundSource : public Component {
 public:
  static void Describe(ClassDescription& is);

  const SoundClip* clip = nullptr;
  std::string group = "Master";  // its group in the mixer
  float volume = 1;              // from 0 to 1
  float pitch = 1;               // 2 is an octave higher and twice as fast
  float pan = 0;                 // from -1 (left) to 1 (right); only for sounds that have no position
  bool loop = false;
  bool playsWhenEnabled = false;

  // Whether the sound comes from the object's position. If so, it has its full volume up to the near distance
  // from the listener, and is silent from the far distance on.
  bool inSpace = false;
  float nearDistance = 1;
  float farDistance = 500;

  // Plays the clip from the beginning, even if it is already playing.
  void Play();
  void Stop();

  // Pause stops the sound at its current position, and Resume continues from there.
  void Pause();
  void Resume();

  bool IsPlaying() const { return isPlaying; }

  // The position in the clip, in seconds.
  float Time() const { return time; }
  void SetTime(float seconds);

  // Raised when the sound is over: with true if it came to its end, with false if it was stopped.
  Event<bool> onEnded;

  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class Sounds;

  void End(bool finished);

  const SoundClip* playing = nullptr;  // the clip that was started, also while it is paused
  float time = 0;
  bool isPlaying = false;
  bool isNew = false;  // started in this frame, so the frame's time doesn't count for it
  int voice = -1;      // the output voice that plays it, or -1 if it has none and can't be heard
};

// Marks the position from which 3D sounds are heard. If there are several listeners, the one that was enabled
// last is used.
class SoundListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace qv
