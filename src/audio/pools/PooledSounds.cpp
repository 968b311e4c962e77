/*
 * Plays clips on sources from the main pool or from a requester's own pool, and applies a common
 * volume and pitch. The short PlaySound overloads end in the virtual one with nine parameters,
 * which picks, configures and starts the source. SetUp has to run first, since it creates the main
 * pool and fills the cache. SetVolume and SetPitch reach only cached sources; others take the
 * current values when they are next played.
 */
#include "audio/pools/PooledSounds.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/sound/SoundSource.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

constexpr float USUAL_FAR = 500;
constexpr float USUAL_NEAR = 1;
constexpr vec3 NO_PLACE{0, 0, 0};

}  // namespace

void PooledSounds::Describe(ClassDescription& is) {
  is.Field("volume", &PooledSounds::volume);
  is.Field("pitch", &PooledSounds::pitch);
}

void PooledSounds::SetUp(int size) {
  // The pool has to exist before the next call, so that the search for sources to cache can find
  // the new ones too.
  mainPool = AudioSourcePool::Below(Object(), {size, Object().Find<SoundSource>(), myGroup, canFade});
  PrepareAudioSources();
  // Replace a stored volume with the template's.
  if (Preferences::All().Exists(VolumeKey())) SaveVolume();
  SetVolume(volume);
}

// ---- Volume and pitch ----

void PooledSounds::PrepareAudioSources() {
  cachedAudioSources.clear();
  for (SoundSource* source : SourcesToCache()) {
    // This scales the source's level, so a source at 0.8 with a pool volume of 0.5 goes to 0.4,
    // and a second call would scale it again. SetVolume later replaces the result with one common
    // level.
    source->volume *= volume;
    CacheAudioSource(*source);
  }
}

void PooledSounds::CacheAudioSource(SoundSource& source) {
  if (!myGroup.empty()) source.group = myGroup;
  // A source can be passed in repeatedly, for example each time it plays a clip, but is listed
  // once.
  if (std::ranges::count(cachedAudioSources, Ref<SoundSource>(&source)) == 0)
    cachedAudioSources.push_back(&source);
}

void PooledSounds::SetVolume(float newVolume) {
  volume = newVolume;
  if (cachedAudioSources.empty())
    LogError(
        "You must call PrepareAudioSources in the Awake or Start of your script before work with "
        "SoundManager");
  // Drop references that have become null before the loop dereferences them.
  std::erase_if(cachedAudioSources, [](const auto& source) { return !source; });
  for (const Ref<SoundSource>& source : cachedAudioSources) {
    // This also replaces a fraction that was set for a single clip.
    source->volume = volume;
    // Starts sources that should be playing on their own. PlaySound clears playsWhenEnabled on
    // pooled sources, so a pooled clip that has ended does not start again when the volume
    // changes.
    if (volume != 0 && source->playsWhenEnabled && !source->IsPlaying()) source->Play();
  }
}

// With a pool volume of 0.5, a fraction of 0.4 gives 0.2.
void PooledSounds::SetVolume(float fraction, SoundSource& source) const { source.volume = volume * fraction; }

void PooledSounds::SetPitch(float newPitch) {
  pitch = newPitch;
  if (cachedAudioSources.empty())
    LogError(
        "You must call PrepareAudioSources int he Awake or Start of your script before work with "
        "SoundManager");
  std::erase_if(cachedAudioSources, [](const auto& source) { return !source; });
  for (const Ref<SoundSource>& source : cachedAudioSources) source->pitch = pitch;
}

void PooledSounds::ForceSet(float newVolume, float newPitch) {
  SetVolume(newVolume);
  SetPitch(newPitch);
}

void PooledSounds::SaveVolume() const { Preferences::All().SetFloat(VolumeKey(), volume); }

// ---- Pools ----

void PooledSounds::CreatePoolInObject(SceneObject& object, int size, const SoundSource* reference) {
  // An object has at most one pool of its own. A second request leaves the first pool unchanged.
  if (concretePools.contains(&object))
    return LogError("Object: " + object.name + " already has it's own pool");
  concretePools[&object] = AudioSourcePool::On(object, {size, reference, myGroup, canFade});
}

AudioSourcePool& PooledSounds::PoolOf(SceneObject* requester) {
  const auto own = concretePools.find(requester);
  return own == concretePools.end() ? mainPool : own->second;
}

// ---- Playback ----

SoundSource* PooledSounds::PlaySound(const SoundClip* clip, float clipPitch, float maxDistance,
                                     float minDistance, SoundSource* source, vec3 position, float clipVolume,
                                     bool loop, SceneObject* requester) {
  // This has to be determined before source is overwritten with one from a pool.
  const bool isRequestersOwn = !source && concretePools.contains(requester);
  if (source) {
    // A source supplied by the caller joins the cache, so later changes of the volume and pitch
    // reach it.
    CacheAudioSource(*source);
  } else {
    source = PoolOf(requester).getAudioSource();
    if (!source) {
      LogError("[ERROR] You have run out of audiosources pool in " + (requester ? requester->name : ""));
      return nullptr;
    }
    source->playsWhenEnabled = false;
  }
  source->SetEnabled(true);
  if (position != NO_PLACE) source->Place().SetPosition(position);
  source->clip = clip;
  // The factors multiply: a pool pitch of 1.2 and a clip pitch of 0.5 give 0.6.
  source->pitch = pitch * clipPitch;
  source->loop = loop;
  SetVolume(clipVolume, *source);
  // Sources in a requester's own pool keep the distances copied from their reference, and
  // getAudioSource has already activated their object. A source supplied by the caller may still
  // be on an inactive object.
  if (!isRequestersOwn) {
    source->farDistance = maxDistance;
    source->nearDistance = minDistance;
    source->Object().SetActive(true);
  }
  source->Play();
  return source;
}

SoundSource* PooledSounds::PlaySound(const SoundClip* clip, bool loop, SceneObject* requester) {
  return PlaySound(clip, 1, 1, NO_PLACE, loop, requester);
}

SoundSource* PooledSounds::PlaySound(const SoundClip* clip, float clipVolume, float clipPitch, bool loop,
                                     SceneObject* requester) {
  return PlaySound(clip, clipVolume, clipPitch, NO_PLACE, loop, requester);
}

SoundSource* PooledSounds::PlaySound(const SoundClip* clip, float clipVolume, float clipPitch, vec3 position,
                                     bool loop, SceneObject* requester) {
  // Mind the order: the full version takes the pitch second, but the volume only after the
  // position.
  return PlaySound(clip, clipPitch, USUAL_FAR, USUAL_NEAR, nullptr, position, clipVolume, loop, requester);
}

SoundSource* PooledSounds::PlaySound(const SoundClip* clip, vec3 position, float maxDistance,
                                     float minDistance, float clipVolume, float clipPitch, bool loop) {
  // This overload and the next one play nothing while the manager's object is inactive. The
  // shorter ones do not check this.
  if (!Object().IsActive()) return nullptr;
  return PlaySound(clip, clipPitch, maxDistance, minDistance, nullptr, position, clipVolume, loop, nullptr);
}

SoundSource* PooledSounds::PlaySound(const SoundClip* clip, SoundSource* source, SceneObject* requester) {
  if (!source)
    LogError(
        "An AudioSource is needed if you want to play a sound localized in 3D space or have a own "
        "AudioSource to avoid sound overlapping");
  if (!source || !Object().IsActive()) return nullptr;
  // Pass the source's own settings back in, so that its distances, position and looping stay as
  // they are. Only the volume is set anew, to that of the pool.
  return PlaySound(clip, source->pitch, source->farDistance, source->nearDistance, source,
                   source->Place().Position(), 1, source->loop, requester);
}

void PooledSounds::Stop(SoundSource* source) const {
  if (source) source->Stop();
}

void PooledSounds::Stop(const SoundClip* clip, SceneObject* object, bool stopAll) {
  // The list runs from the least recently used source, so without stopAll the one that was handed
  // out longest ago is stopped.
  for (const Ref<SoundSource>& source : PoolOf(object).AudioSources()) {
    if (!source || source->clip != clip || !source->IsPlaying()) continue;
    source->Stop();
    if (!stopAll) return;
  }
}

}  // namespace qv
