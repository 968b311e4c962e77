/*
 * Provides one shared player, created from a template when it is first requested. On creation it
 * registers itself as the instance, builds its pool and caches the scene's sources. After that it
 * compares its volume and pitch with the previous frame's.
 */
#include "audio/pools/SoundManager.h"

#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void SoundManager::Describe(ClassDescription& is) {
  is.Extends<PooledSounds>();
  is.Named("SoundManager");
}

SoundManager* SoundManager::Instance() {
  if (instance) return instance.Get();
  if (const auto* original = FindTemplate<SoundManager>("templates/SoundManager"))
    return &World::Current().Instantiate(*original);
  LogError("SoundManager prefab must exist in Resources folder");
  return nullptr;
}

void SoundManager::WhenCreated() {
  instance = this;
  // Must be set before SetUp, which passes it on to the pool.
  canFade = false;
  SetUp(MAX_AUDIO_SOURCES);
}

std::vector<SoundSource*> SoundManager::SourcesToCache() const {
  std::vector<SoundSource*> sources = GetWorld().FindAll<SoundSource>();
  // Music sources are left out, so this player's volume and pitch do not affect them.
  std::erase_if(sources, [](const SoundSource* source) { return source->Object().name == "MusicManager"; });
  return sources;
}

void SoundManager::EachFrame() {
  // The exchange stores the new value and returns the old one, so direct writes to the field are
  // noticed too.
  if (std::exchange(previousVolume, volume) != volume) SetVolume(volume);
  if (std::exchange(previousPitch, pitch) != pitch) SetPitch(pitch);
}

SoundSource* SoundManager::PlaySound(const SoundClip* clip, float clipPitch, float maxDistance,
                                     float minDistance, SoundSource* source, vec3 position, float clipVolume,
                                     bool loop, SceneObject* requester) {
  // Refuse a null clip before a source is taken from the pool.
  if (!clip) return nullptr;
  return PooledSounds::PlaySound(clip, clipPitch, maxDistance, minDistance, source, position, clipVolume,
                                 loop, requester);
}

}  // namespace qv
