/*
 * Forwards clips to play queues and keeps a per-frame record of clips, both shared by all
 * libraries.
 */
#include "audio/libraries/AbstractAudioLibrary.h"

#include "audio/PlayQueue.h"
#include "core/log/Debug.h"
#include "core/log/DebugController.h"

namespace qv {

void AbstractAudioLibrary::PlayQueued(const SoundClip* clip, float minDelay, float maxDelay) {
  PlayQueue::Of(playQueues, Object(), clip, minDelay, maxDelay).PlayQueued();
}

Routine AbstractAudioLibrary::PlayOnEndOfFrame(const SoundClip* clip) {
  // Only the mark is set here; no sound is started. After the frame, the entry stays in the map as
  // false.
  playedThisFrame[clip] = true;
  co_await EndOfFrame();
  playedThisFrame[clip] = false;
}

void AbstractAudioLibrary::LogError(const std::string& methodName) const {
  if (DebugController::IsOn(DebugLogConfiguratorAsset::AudioLibrary))
    Debug::Log(Format("No sound assigned for {} on {}", methodName, Object().name), Color(1, 1, 0, 1));
}

}  // namespace qv
