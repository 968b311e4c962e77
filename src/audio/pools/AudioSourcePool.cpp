/*
 * Hands out sound sources from a list and fades them in and out. The list is kept in order of use:
 * getAudioSource moves the source it picks to the end. A pool that can fade gives each source a
 * controller on the same object, which changes the source's volume frame by frame. When a fade-out
 * ends, the controller stops the source and deactivates the object, and getAudioSource activates
 * it again on the next use.
 */
#include "audio/pools/AudioSourcePool.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void AudioSourceController::Describe(ClassDescription& is) {
  is.Named("AudioSourceController");
  is.Field("source", &AudioSourceController::source, is.FROM_OBJECT);
}

void AudioSourceController::Fade(AudioState state, float seconds) {
  audioState = state;
  fadeLength = seconds;
  SetEnabled(true);
}

void AudioSourceController::EachFrame() {
  // getAudioSource cancels a fade by setting the state to idle. The volume then stays as it is.
  if (audioState == idle) return SetEnabled(false);
  // With a frame of 0.02 s and a fade of 2 s, the step is 0.01, so a full fade takes about 100
  // frames. A length of zero completes the fade in one step.
  const float step = fadeLength > 0 ? GetWorld().clock.frameTime / fadeLength : 1;
  const bool isOut = audioState == fadingOut;
  // The clamp makes the volume end at exactly 0 or 1, which the comparison below relies on.
  source->volume = std::clamp(source->volume + (isOut ? -step : step), 0.0f, 1.0f);
  if (source->volume != (isOut ? 0 : 1)) return;
  audioState = idle;
  SetEnabled(false);
  if (isOut) CloseSource();
}

void AudioSourceController::CloseSource() {
  source->Stop();
  source->clip = nullptr;
  Object().SetActive(false);
}

namespace {

// Several sources can share one object, as in a pool made by On, so the controller is matched by
// its source. The result is null if the pool was created without fading.
AudioSourceController* ControllerOf(const Ref<SoundSource>& source) {
  if (!source) return nullptr;
  for (AudioSourceController* controller : source->Object().FindAll<AudioSourceController>())
    if (controller->source == source) return controller;
  return nullptr;
}

}  // namespace

AudioSourcePool AudioSourcePool::Below(SceneObject& parent, const Setup& setup) {
  AudioSourcePool pool;
  for (int i = 0; i < setup.size; ++i) {
    SceneObject& child = parent.GetWorld().NewObject(Format("AudioSource{}", i), &parent);
    child.SetActive(false);
    pool.AddSource(child, setup);
  }
  return pool;
}

AudioSourcePool AudioSourcePool::On(SceneObject& object, const Setup& setup) {
  AudioSourcePool pool;
  for (int i = 0; i < setup.size; ++i) pool.AddSource(object, setup);
  object.SetActive(false);
  return pool;
}

void AudioSourcePool::AddSource(SceneObject& object, const Setup& setup) {
  SoundSource& source = object.Add<SoundSource>();
  if (!setup.group.empty()) source.group = setup.group;
  if (const SoundSource* reference = setup.reference) {
    source.volume = reference->volume;
    source.pitch = reference->pitch;
    source.pan = reference->pan;
    source.inSpace = reference->inSpace;
    source.nearDistance = reference->nearDistance;
    source.farDistance = reference->farDistance;
  }
  if (setup.canFade) object.Add<AudioSourceController>().source = &source;
  audioSources.push_back(&source);
}

SoundSource* AudioSourcePool::getAudioSource() {
  // Drop references that have become null, because the searches below dereference each entry.
  std::erase_if(audioSources, [](const auto& source) { return !source; });
  // Both searches start at the front, so they find the least recently used source that qualifies.
  auto chosen = std::ranges::find_if(audioSources, [](const auto& source) { return !source->IsPlaying(); });
  if (chosen == audioSources.end())
    chosen = std::ranges::find_if(audioSources, [](const auto& source) { return !source->loop; });
  if (chosen == audioSources.end()) return nullptr;
  // Move the chosen source to the end and keep the order of the others: choosing B from A, B, C, D
  // gives A, C, D, B.
  std::rotate(chosen, chosen + 1, audioSources.end());
  const Ref<SoundSource> source = audioSources.back();
  // Cancel a fade that was started for the previous clip.
  if (AudioSourceController* controller = ControllerOf(source))
    controller->audioState = AudioSourceController::idle;
  source->Object().SetActive(true);
  return source.Get();
}

SoundSource* AudioSourcePool::FindAudioSourceForClip(const SoundClip* clip, bool mustBePlaying) const {
  if (!clip) {
    LogError("[AUDIO POOL MANAGER] Given AudioClip is null");
    return nullptr;
  }
  for (const Ref<SoundSource>& source : audioSources)
    if (source && source->clip == clip && (!mustBePlaying || source->IsPlaying())) return source.Get();
  return nullptr;
}

void AudioSourcePool::Remove(SoundSource* source) { std::erase(audioSources, Ref<SoundSource>(source)); }

void AudioSourcePool::FadeIn(float seconds, SoundSource* source) const {
  // A source from outside this pool is ignored, even if it has a controller.
  if (std::ranges::count(audioSources, Ref<SoundSource>(source)) == 0) return;
  if (AudioSourceController* controller = ControllerOf(source)) controller->FadeIn(seconds);
}

// If the given source is null, no source is spared. Sources without a controller are left alone.
void AudioSourcePool::FadeOutAllBut(float seconds, const SoundSource* source) const {
  for (const Ref<SoundSource>& other : audioSources)
    if (AudioSourceController* controller = ControllerOf(other); controller && other.Get() != source)
      controller->FadeOut(seconds);
}

void AudioSourcePool::FreeResources() const {
  for (const Ref<SoundSource>& source : audioSources) {
    if (!source) continue;
    source->Stop();
    source->clip = nullptr;
  }
}

}  // namespace qv
