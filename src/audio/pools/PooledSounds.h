#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "audio/pools/AudioSourcePool.h"

namespace qv {

// Plays clips on a pool of sources with a common volume and pitch. Base class of AudioPoolManager and the
// older SoundManager. The sources that follow changes of the volume and pitch are called "cached".
class PooledSounds : public Component {
 public:
  static void Describe(ClassDescription& is);

  float volume = 1;
  float pitch = 1;

  // Caches the sources that already exist.
  void PrepareAudioSources();
  void SetVolume(float newVolume);
  // Sets the volume of one source to this fraction of the pool's volume.
  void SetVolume(float fraction, SoundSource& source) const;
  void SetPitch(float newPitch);
  // Gradual changes of the pitch are not supported, so this does nothing.
  void SetPitch(float /*from*/, float /*to*/, float /*time*/, float /*delay*/, bool /*ignoreTimeScale*/) {}
  void ForceSet(float newVolume, float newPitch);
  void SaveVolume() const;

  // Creates a separate pool for the sounds requested by this object.
  void CreatePoolInObject(SceneObject& object, int size, const SoundSource* reference);
  void RemoveAudioPool(SoundSource* source) { mainPool.Remove(source); }
  void FreeResources() const { mainPool.FreeResources(); }
  AudioSourcePool& GetPool() { return mainPool; }

  // The PlaySound methods return the playing source, or null. If source is null, one is taken from a pool. If
  // position is the origin, the source is not moved.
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
  // Stops the first source that plays the clip, or all of them if stopAll is set. Searches the object's own
  // pool if it has one, else the main pool.
  void Stop(const SoundClip* clip, SceneObject* object, bool stopAll);

  void CacheAudioSource(SoundSource& source);

 protected:
  // Creates the main pool, caches the existing sources and applies the volume.
  void SetUp(int size);
  virtual std::vector<SoundSource*> SourcesToCache() const = 0;
  // Returns the key under which the volume is stored in the preferences.
  virtual std::string VolumeKey() const = 0;

  std::string myGroup;  // mixer group; if empty, the sources keep theirs
  bool canFade = true;
  std::vector<Ref<SoundSource>> cachedAudioSources;

 private:
  AudioSourcePool& PoolOf(SceneObject* requester);

  AudioSourcePool mainPool;
  std::unordered_map<Ref<SceneObject>, AudioSourcePool> concretePools;
};

}  // namespace qv
