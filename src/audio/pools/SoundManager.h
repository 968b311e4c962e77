#pragma once

#include "audio/pools/PooledSounds.h"

namespace qv {

// An older, self-contained sound player with one pool for all sounds of the scene, without channels,
// snapshots or fades. Changes of its volume or pitch are applied to the sources in the next frame.
class SoundManager : public PooledSounds {
 public:
  static void Describe(ClassDescription& is);

  static constexpr int MAX_AUDIO_SOURCES = 30;

  // Returns the scene's instance, or creates it from the template "SoundManager". Returns null if that
  // template is missing.
  static SoundManager* Instance();

  const std::vector<Ref<SoundSource>>& GetAllAudioSources() const { return cachedAudioSources; }

  using PooledSounds::PlaySound;
  SoundSource* PlaySound(const SoundClip* clip, float clipPitch, float maxDistance, float minDistance,
                         SoundSource* source, vec3 position, float clipVolume, bool loop,
                         SceneObject* requester) override;

  void WhenCreated() override;
  void EachFrame() override;
  void WhenQuitting() override { instance = nullptr; }

 private:
  std::vector<SoundSource*> SourcesToCache() const override;
  std::string VolumeKey() const override { return "SoundManagerVolume"; }

  static inline Ref<SoundManager> instance;
  float previousVolume = 0;
  float previousPitch = 0;
};

}  // namespace qv
