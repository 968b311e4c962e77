#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;
class SoundSource;

// Fades the source on its object in or out, in seconds of play.
class AudioSourceController : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum AudioState { idle, fadingIn, fadingOut };

  AudioState audioState = idle;
  float fadeLength = 0;
  Ref<SoundSource> source;

  void FadeIn(float seconds) { Fade(fadingIn, seconds); }
  // At its end the source is closed.
  void FadeOut(float seconds) { Fade(fadingOut, seconds); }
  // Makes the source free again.
  void CloseSource();

  void EachFrame() override;

 private:
  void Fade(AudioState state, float seconds);
};

// Sources that are made once and used over and over.
class AudioSourcePool {
 public:
  struct Setup {
    int size = 0;
    const SoundSource* reference = nullptr;  // whose volume, pitch, pan and distances they begin with
    std::string group;                       // of the mixer; none leaves them in the master's
    bool canFade = true;
  };

  // Each source on an inactive child of this object.
  static AudioSourcePool Below(SceneObject& parent, const Setup& setup);
  // All on this object, which is inactive until one is taken.
  static AudioSourcePool On(SceneObject& object, const Setup& setup);

  // The one that was taken longest ago stands first.
  const std::vector<Ref<SoundSource>>& AudioSources() const { return audioSources; }

  // A silent one, else the oldest that does not loop, which is cut off. Null if all of them loop.
  SoundSource* getAudioSource();
  SoundSource* FindAudioSourceForClip(const SoundClip* clip, bool mustBePlaying) const;
  void Remove(SoundSource* source);

  void FadeIn(float seconds, SoundSource* source) const;
  void FadeOutAllBut(float seconds, const SoundSource* source) const;
  // Stops them all and lets go of their clips.
  void FreeResources() const;

 private:
  void AddSource(SceneObject& object, const Setup& setup);

  std::vector<Ref<SoundSource>> audioSources;
};

}  // namespace qv
