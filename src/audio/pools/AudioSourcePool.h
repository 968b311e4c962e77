#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;
class SoundSource;

// Fades the sound source on its object in or out, over a number of seconds of game time.
class AudioSourceController : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum AudioState { idle, fadingIn, fadingOut };

  AudioState audioState = idle;
  float fadeLength = 0;
  Ref<SoundSource> source;

  void FadeIn(float seconds) { Fade(fadingIn, seconds); }
  // Closes the source when the fade ends.
  void FadeOut(float seconds) { Fade(fadingOut, seconds); }
  // Stops the source and returns it to the pool.
  void CloseSource();

  void EachFrame() override;

 private:
  void Fade(AudioState state, float seconds);
};

// A pool of reusable sound sources.
class AudioSourcePool {
 public:
  struct Setup {
    int size = 0;
    const SoundSource* reference = nullptr;  // provides the initial volume, pitch, pan and distances
    std::string group;                       // mixer group; if empty, the sources use the master group
    bool canFade = true;
  };

  // Creates each source on an inactive child of this object.
  static AudioSourcePool Below(SceneObject& parent, const Setup& setup);
  // Creates all sources on this object, which stays inactive until a source is used.
  static AudioSourcePool On(SceneObject& object, const Setup& setup);

  // Returns the sources, the least recently used first.
  const std::vector<Ref<SoundSource>>& AudioSources() const { return audioSources; }

  // Returns an idle source. If there is none, interrupts the oldest one that does not loop and returns it.
  // Returns null if all sources are looping.
  SoundSource* getAudioSource();
  SoundSource* FindAudioSourceForClip(const SoundClip* clip, bool mustBePlaying) const;
  void Remove(SoundSource* source);

  void FadeIn(float seconds, SoundSource* source) const;
  void FadeOutAllBut(float seconds, const SoundSource* source) const;
  // Stops all sources and releases their clips.
  void FreeResources() const;

 private:
  void AddSource(SceneObject& object, const Setup& setup);

  std::vector<Ref<SoundSource>> audioSources;
};

}  // namespace qv
