#pragma once

#include <memory>

#include "audio/EventTable.h"
#include "platform/object/Component.h"

namespace qv {

class SoundClip;

// A set of events that is loaded and unloaded as a whole: the tables in one folder of content/audio. Its
// clips stay loaded as long as the asset exists.
class SonaruAudioAsset : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string tables;  // folder of the event tables

  const EventSound* Find(const std::string& eventName) const;
  // Returns the clip, loading it on first use. Returns null if the file is missing or damaged.
  std::shared_ptr<const SoundClip> Clip(const std::string& path);
  // Loads all clips immediately. Needed if the asset's files will not remain available.
  void LoadClips();

  void WhenCreated() override;
  void WhenDestroyed() override { clips.clear(); }

 private:
  EventSounds events;
  std::map<std::string, std::shared_ptr<const SoundClip>> clips;
};

}  // namespace qv
