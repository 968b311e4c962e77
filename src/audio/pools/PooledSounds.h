#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "audio/pools/AudioSourcePool.h"

namespace qv {

// Plays clips on a pool of sources, all at one volume and pitch: what AudioPoolManager and the older
// SoundManager have in common. Sources that it was given are "cached", and follow its volume and pitch.
class PooledSounds : public Component {
 public:
  static void Describe(ClassDescription& is);

  float volume = 1;
  float pitch = 1;

  // Caches the sources that are there already.
  void PrepareAudioSources();
  void SetVolume(float newVolume);
  // This part of the pool's volume, for one source.
  void SetVolume(float part, SoundSource& source) const;
  void SetPitch(float newPitch);
  // A pitch that slides is not offered; this changes nothing.
  void SetPitch(float /*from*/, float /*to*/, float /*time*/, float /*delay*/, bool /*ignoreTimeScale*/) {}
  void ForceSet(float newVolume, float newPitch);
  void SaveVolume() const;

  // What this object requests from now on is played on sources of its own.
  void CreatePoolInObject(SceneObject& object, int size, const SoundSource* reference);
  void RemoveAudioPool(SoundSource* source) { mainPool.Remove(source); }
  void FreeResources() const { mainPool.FreeResources(); }
  AudioSourcePool& GetPool() { return mainPool; }

  // Each answers with the source that plays, or null. Without a source one is taken from a pool; a position
  // at the origin leaves it where it is.
  virtual SoundSource* PlaySound(const SoundClip* clip, float clipPitch, float maxDistance, float minDistance,
                                 SoundSource* source, vec3 position, float clipVolume, bool loop,
                                 SceneObject* requester);
  SoundSource* PlaySound(const SoundClip* clip, bool loop = false, SceneObject* requester = nullptr);
  SoundSource* PlaySound(const SoundClip* clip, float clipVolume, float clipPitch, bool loop,
                         SceneObject* requester = nullptr);
  SoundSource* PlaySound(const SoundClip* clip, float clipVolume, float clipPitch, vec3 position, bool loop,
                         SceneObject* requester = nullptr);
  SoundSource* PlaySound(const SoundClip* clip, vec3 position, float maxDistance, float minDistance,
                         float clipVolume, float clipPitch, bool loop);
  SoundSource* PlaySound(const SoundClip* clip, SoundSource* source, SceneObject* requester = nullptr);

  void Stop(SoundSource* source) const;
  // In the object's own pool if it has one; the first that plays the clip, or all.
  void Stop(const SoundClip* clip, SceneObject* object, bool stopAll);

  void CacheAudioSource(SoundSource& source);

 protected:
  // Makes the main pool, caches, and applies the volume.
  void SetUp(int size);
  virtual std::vector<SoundSource*> SourcesToCache() const = 0;
  // Among the preferences.
  virtual std::string VolumeKey() const = 0;

  std::string myGroup;  // of the mixer; none routes nothing
  bool canFade = true;
  std::vector<Ref<SoundSource>> cachedAudioSources;

 private:
  AudioSourcePool& PoolOf(SceneObject* requester);

  AudioSourcePool mainPool;
  std::unordered_map<Ref<SceneObject>, AudioSourcePool> concretePools;
};

}  // namespace qv
