#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;
class SoundSource;

// Keeps one clip from being played too often: requests wait their turn, and those whose turn comes too soon
// after the last play are dropped.
class PlayQueue : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The queue of this clip among these; if there is none, one is added to the object and to the list.
  static PlayQueue& Of(std::vector<Ref<PlayQueue>>& queues, SceneObject& object, const SoundClip* clip,
                       float minDelay, float maxDelay);

  std::string group = "BoardSfx";  // of the mixer

  // A request waits minDelay seconds for each one that is pending; plays are more than maxDelay apart.
  void InitializePlayQueue(const SoundClip* newClip, float newMinDelay, float newMaxDelay);
  const SoundClip* Clip() const { return clip; }

  void PlayQueued();
  // Works off the requests without playing them, this one first.
  Routine PlayDelayed(int queryIndex);

 private:
  Routine PlayOnce();
  Seconds Turn() const { return Seconds(minDelay * static_cast<float>(queries.size())); }

  const SoundClip* clip = nullptr;
  Ref<SoundSource> source;
  std::vector<float> queries;  // when each was made; all times count from the scene's load
  float minDelay = 0;
  float maxDelay = 0;
  float timeLatestPlay = 0;
};

}  // namespace qv
