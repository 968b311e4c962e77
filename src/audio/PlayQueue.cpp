/*
 * Thins out repeated requests for one clip. PlayQueued records a request time and starts a
 * PlayOnce routine, which waits, takes the oldest entry and then either plays the clip or drops
 * the request. Several such routines can drain the same list at once, so a routine can't assume
 * that its own entry is still there after a wait.
 */
#include "audio/PlayQueue.h"

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void PlayQueue::Describe(ClassDescription& is) { is.Named("PlayQueue"); }

PlayQueue& PlayQueue::Of(std::vector<Ref<PlayQueue>>& queues, SceneObject& object, const SoundClip* clip,
                         float minDelay, float maxDelay) {
  // The clip pointer is the key, so the delays passed for a clip that already has a queue are
  // ignored.
  for (const Ref<PlayQueue>& queue : queues)
    if (queue && queue->Clip() == clip) return *queue;
  PlayQueue& queue = object.Add<PlayQueue>();
  queue.InitializePlayQueue(clip, minDelay, maxDelay);
  queues.push_back(&queue);
  return queue;
}

void PlayQueue::InitializePlayQueue(const SoundClip* newClip, float newMinDelay, float newMaxDelay) {
  clip = newClip;
  minDelay = newMinDelay;
  maxDelay = newMaxDelay;
  timeLatestPlay = 0;
  queries.clear();
}

void PlayQueue::PlayQueued() {
  queries.push_back(GetWorld().clock.TimeSinceSceneLoad());
  Start(PlayOnce());
}

Routine PlayQueue::PlayOnce() {
  while (!queries.empty()) {
    co_await Turn();
    // Another routine may have emptied the list during the wait, and erasing from an empty vector
    // is undefined.
    if (queries.empty()) break;
    queries.erase(queries.begin());
    const float now = GetWorld().clock.TimeSinceSceneLoad();
    if (now < timeLatestPlay) timeLatestPlay = 0;  // the last playback was in an earlier scene
    // With maxDelay 0.5 and a playback at 10.0, a request due at 10.4 is dropped and one due at
    // 10.6 is played.
    if (now <= timeLatestPlay + maxDelay) continue;
    timeLatestPlay = now;
    if (!source) source = &Object().Add<SoundSource>();
    source->clip = clip;
    source->group = group;
    source->Play();
  }
}

Routine PlayQueue::PlayDelayed(int queryIndex) {
  for (; !queries.empty(); queryIndex = 0) {
    co_await Turn();
    if (queryIndex >= 0 && queryIndex < std::ssize(queries)) queries.erase(queries.begin() + queryIndex);
  }
}

}  // namespace qv
