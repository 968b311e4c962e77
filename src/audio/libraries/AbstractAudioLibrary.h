#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class PlayQueue;
class SoundClip;

// Base class of the audio libraries. A library stores the names of an object's sound events, which are set in
// its template, and raises them on request. Events with an empty name are ignored.
class AbstractAudioLibrary : public Component {
 public:
  // Plays the clip through a queue that all libraries share.
  void PlayQueued(const SoundClip* clip, float minDelay, float maxDelay);
  // Marks the clip as played until the end of the current frame.
  static Routine PlayOnEndOfFrame(const SoundClip* clip);

  // Overrides must call this first.
  void WhenCreated() override { playQueues.clear(); }

 protected:
  // Logs that a sound is missing, if the log channel AudioLibrary is enabled.
  void LogError(const std::string& methodName) const;

 private:
  inline static std::map<const SoundClip*, bool> playedThisFrame;
  inline static std::vector<Ref<PlayQueue>> playQueues;
};

}  // namespace qv
