/*
 * Creates the sources for one mixer group and cross-fades music between them. Init has to run
 * before anything is played, because the pool is empty until then.
 */
#include "audio/pools/AudioPoolManager.h"

#include "platform/describe/Describe.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void AudioPoolManager::Describe(ClassDescription& is) {
  is.Extends<PooledSounds>();
  is.Named("AudioPoolManager");
  is.Field("maxAudioSources", &AudioPoolManager::maxAudioSources);
}

void AudioPoolManager::Init(const std::string& group) {
  // The group must be set before SetUp, which hands it to the new sources.
  SetAudioMixerGroup(group);
  SetUp(maxAudioSources);
}

std::vector<SoundSource*> AudioPoolManager::SourcesToCache() const {
  return Object().FindAllInTree<SoundSource>();
}

void MusicPoolManager::Describe(ClassDescription& is) {
  is.Extends<AudioPoolManager>();
  is.Named("MusicPoolManager");
}

SoundSource* MusicPoolManager::MusicFadeIn(const SoundClip* clip, float seconds, bool loop,
                                           bool ignoreCurrentMusic) {
  if (!ignoreCurrentMusic && GetPool().FindAudioSourceForClip(clip, true)) return nullptr;
  // Start at volume 0, so that the fade-in begins from silence.
  SoundSource* source = PlaySound(clip, 0, 1, loop);
  if (!source) return nullptr;
  GetPool().FadeIn(seconds, source);
  GetPool().FadeOutAllBut(seconds, source);
  return source;
}

}  // namespace qv
