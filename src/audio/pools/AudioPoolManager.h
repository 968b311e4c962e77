#pragma once

#include "audio/pools/PooledSounds.h"

namespace qv {

// The sources of one channel of the mixer.
class AudioPoolManager : public PooledSounds {
 public:
  static void Describe(ClassDescription& is);

  int maxAudioSources = 20;

  // Makes them all, routed to this group.
  void Init(const std::string& group);
  void SetAudioMixerGroup(const std::string& group) { myGroup = group; }

 private:
  std::vector<SoundSource*> SourcesToCache() const override;
  std::string VolumeKey() const override { return "SoundManagerVolume" + Object().name; }
};

// Those of the music, of which one fades in while the others fade out.
class MusicPoolManager : public AudioPoolManager {
 public:
  static void Describe(ClassDescription& is);

  // A clip that plays already goes on, and the answer is null, unless that is to be ignored.
  SoundSource* MusicFadeIn(const SoundClip* clip, float seconds, bool loop, bool ignoreCurrentMusic);
  void AllMusicFadeOut(float seconds) { GetPool().FadeOutAllBut(seconds, nullptr); }
};

}  // namespace qv
