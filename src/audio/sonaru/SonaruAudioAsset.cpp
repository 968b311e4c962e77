/*
 * Reads a folder of event tables and answers lookups of events by name and clips by path. Clips
 * are kept in a map, so each path is loaded at most once.
 */
#include "audio/sonaru/SonaruAudioAsset.h"

#include "audio/AudioMixerManager.h"
#include "platform/describe/Describe.h"
#include "platform/sound/Sounds.h"

namespace qv {

void SonaruAudioAsset::Describe(ClassDescription& is) {
  is.Named("SonaruAudioAsset");
  is.Needs({"tables"});
  is.Field("tables", &SonaruAudioAsset::tables);
}

void SonaruAudioAsset::WhenCreated() {
  events = ReadEventTables(tables);
  // A downloaded asset may use a group that does not exist in this mixer. Use the master group instead.
  const auto* mixer = Object().FindInParents<AudioMixerManager>();
  // Without a mixer above this object, the groups keep the names from the tables.
  if (!mixer) return;
  for (auto& [name, sound] : events)
    sound.group = mixer->GetChannelByAudioMixerGroupName(sound.group).audioMixerGroup;
}

const EventSound* SonaruAudioAsset::Find(const std::string& eventName) const {
  const auto found = events.find(eventName);
  return found == events.end() ? nullptr : &found->second;
}

std::shared_ptr<const SoundClip> SonaruAudioAsset::Clip(const std::string& path) {
  // The entry is created before loading. If loading yields null, the null stays and the path is
  // not tried again.
  const auto [place, isNew] = clips.try_emplace(path);
  if (isNew && !path.empty()) place->second = GetWorld().Get<Sounds>().LoadTemporary(path);
  return place->second;
}

void SonaruAudioAsset::LoadClips() {
  for (const auto& [name, sound] : events) Clip(sound.clip);
}

}  // namespace qv
