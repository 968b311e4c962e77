#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class PlayQueue;
class SoundClip;

// A library holds the names of one thing's sound events, set by its template, and raises them when that thing
// asks. One without a name stays silent.
class AbstractAudioLibrary : public Component {
 public:
  // Plays a clip through the queue that all libraries share for it.
  void PlayQueued(const SoundClip* clip, float minDelay, float maxDelay);
  // Marks the clip as played until the end of this frame.
  static Routine PlayOnEndOfFrame(const SoundClip* clip);

  // Overrides call this one first.
  void WhenCreated() override { playQueues.clear(); }

 protected:
  // Tells of a missing name, if that channel of the log is on.
  void LogError(const std::string& methodName) const;

 private:
  inline static std::map<const SoundClip*, bool> playedThisFrame;
  inline static std::vector<Ref<PlayQueue>> playQueues;
};

}  // namespace qv
