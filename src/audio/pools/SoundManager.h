#pragma once

#include "audio/pools/PooledSounds.h"

namespace qv {

// The older, self-contained player: one pool for all sounds of the scene, without channels, snapshots or
// fades. A change of its volume or pitch reaches the sources with the next frame.
class SoundManager : public PooledSounds {
 public:
  static void Describe(ClassDescription& is);

  static constexpr int MAX_AUDIO_SOURCES = 30;

  // The one of the scene, or a new one from the template "SoundManager"; null if there is no such template.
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
