#pragma once

#include <memory>

#include "audio/EventTable.h"
#include "platform/object/Component.h"

namespace qv {

class SoundClip;

// A set of events that is loaded and freed as a whole: the tables in one folder of content/audio.
// It keeps their clips for as long as it lives.
class SonaruAudioAsset : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string tables;  // their folder

  const EventSound* Find(const std::string& eventName) const;
  // Read at its first use. Null if it is missing or damaged.
  std::shared_ptr<const SoundClip> Clip(const std::string& path);
  // Reads them all now, for an asset whose files will not stay within reach.
  void LoadClips();

  void WhenCreated() override;
  void WhenDestroyed() override { clips.clear(); }

 private:
  EventSounds events;
  std::map<std::string, std::shared_ptr<const SoundClip>> clips;
};

}  // namespace qv
