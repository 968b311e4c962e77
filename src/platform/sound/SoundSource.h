#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;

// Lets an object be heard. It plays one clip at a time, only while it is enabled on an active object, and in
// real time: it sounds on while the game stands still.
class SoundSource : public Component {
 public:
  static void Describe(ClassDescription& is);

  const SoundClip* clip = nullptr;
  std::string group = "Master";  // its group of the mixer
  float volume = 1;              // from 0 to 1
  float pitch = 1;               // 2 is an octave higher and twice as fast
  float pan = 0;                 // from -1, left, to 1, right; only for sounds that come from no place
  bool loop = false;
  bool playsWhenEnabled = false;

  // A sound in space comes from where its object stands. It is at its full volume up to the near distance
  // from the listener, and cannot be heard from the far one on.
  bool inSpace = false;
  float nearDistance = 1;
  float farDistance = 500;

  // Plays the clip from its beginning, also when it is playing already.
  void Play();
  void Stop();

  // Holds the sound where it is, and lets it go on from there.
  void Pause();
  void Resume();

  bool IsPlaying() const { return isPlaying; }

  // How much of the clip has been played, in seconds.
  float Time() const { return time; }
  void SetTime(float seconds);

  // The sound is over: true if it came to its end, false if it was stopped.
  Event<bool> onEnded;

  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class Sounds;

  void End(bool finished);

  const SoundClip* playing = nullptr;  // the clip that was begun, also while it is paused
  float time = 0;
  bool isPlaying = false;
  bool isNew = false;  // begun in this frame, whose time was over by then
  int voice = -1;      // its voice of the output; without one it plays unheard
};

// The ear of the game: sounds in space are heard from where this object stands. The one that was enabled last
// counts.
class SoundListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace qv
