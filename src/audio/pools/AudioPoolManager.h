#pragma once

#include "audio/pools/PooledSounds.h"

namespace qv {

// The pool of sound sources for one mixer channel.
class AudioPoolManager : public PooledSounds {
 public:
  static void Describe(ClassDescription& is);

  int maxAudioSources = 20;

  // Creates the sources and routes them to this mixer group.
  void Init(const std::string& group);
  void SetAudioMixerGroup(const std::string& group) { myGroup = group; }

 private:
  std::vector<SoundSource*> SourcesToCache() const override;
  std::string VolumeKey() const override { return "SoundManagerVolume" + Object().name; }
};

// The pool for music. One source fades in while the others fade out.
class MusicPoolManager : public AudioPoolManager {
 public:
  static void Describe(ClassDescription& is);

  // If the clip is already playing, it continues and the method returns null, unless ignoreCurrentMusic is
  // set.
  SoundSource* MusicFadeIn(const SoundClip* clip, float seconds, bool loop, bool ignoreCurrentMusic);
  void AllMusicFadeOut(float seconds) { GetPool().FadeOutAllBut(seconds, nullptr); }
};

}  // namespace qv
