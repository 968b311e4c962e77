#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;
class SoundSource;

// Limits how often a clip is played. Requests are queued, and dropped if they become due too soon after the
// last playback.
class PlayQueue : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns the queue for this clip. If there is none yet, adds one to the object and to `queues`.
  static PlayQueue& Of(std::vector<Ref<PlayQueue>>& queues, SceneObject& object, const SoundClip* clip,
                       float minDelay, float maxDelay);

  std::string group = "BoardSfx";  // mixer group

  // Each request waits for minDelay seconds, multiplied by the number of pending requests. It is dropped if
  // the last playback was less than maxDelay seconds ago.
  void InitializePlayQueue(const SoundClip* newClip, float newMinDelay, float newMaxDelay);
  const SoundClip* Clip() const { return clip; }

  void PlayQueued();
  // Empties the queue without playing anything. Removes one request after each delay, starting with the one
  // at queryIndex.
  Routine PlayDelayed(int queryIndex);

 private:
  Routine PlayOnce();
  Seconds Turn() const { return Seconds(minDelay * static_cast<float>(queries.size())); }

  const SoundClip* clip = nullptr;
  Ref<SoundSource> source;
  std::vector<float> queries;  // time of each request, in seconds since the scene was loaded
  float minDelay = 0;
  float maxDelay = 0;
  float timeLatestPlay = 0;
};

}  // namespace qv
