/*
 * Describes sound events and their lists to the content system, and assembles the full list of
 * events for one context. AllEvents combines the events written in the list with those read from
 * the event tables, which it selects by the first word of their names. It doesn't follow
 * pointerToList; that is left to the caller.
 */
#include "audio/glent/SoundEventList.h"

#include "audio/EventTable.h"
#include "platform/describe/Describe.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/Sounds.h"

namespace qv {

const EnumNames& NamesOf(SoundEvent::SoundEventAction) {
  static const EnumNames names{"Play", "Stop", "PlayQueued"};
  return names;
}

const EnumNames& NamesOf(SceneLifeSpan::Scene) {
  // Drennos carries its value explicitly because the enumeration jumps from 3 to 50 there.
  static const EnumNames names{"Splash", "Main", "BrivoBay", "Game", {"Drennos", 50}, "Vellumor"};
  return names;
}

void SoundEvent::Describe(ClassDescription& is) {
  is.Needs({"keyName"});
  is.Field("keyName", &SoundEvent::keyName);
  is.Field("audioClip", &SoundEvent::audioClip);
  is.Field("isMusic", &SoundEvent::isMusic);
  is.Field("loop", &SoundEvent::loop);
  is.Field("soundAction", &SoundEvent::soundAction);
  is.Field("audioChannel", &SoundEvent::audioChannel);
  is.Field("timeDelay", &SoundEvent::timeDelay);
  is.Field("ignoreCurrentMusic", &SoundEvent::ignoreCurrentMusic);
}

void SceneLifeSpan::Describe(ClassDescription& is) { is.Field("scene", &SceneLifeSpan::scene); }

std::string SceneLifeSpan::ToString() const {
  // The first four scenes have their number in front, so Game, with value 3, becomes "3_Game".
  if (scene >= Scene::Splash && scene <= Scene::Game)
    return Format("{}_{}", static_cast<int>(scene), NameOf(scene));
  if (scene == Scene::Drennos || scene == Scene::Vellumor) return NameOf(scene);
  LogError("[SoundEventList] SCENE NOT DEFINED " + NameOf(scene));
  return "";
}

void SoundEventList::Describe(ClassDescription& is) {
  is.Named("SoundEventList");
  is.Field("lifeSpan", &SoundEventList::lifeSpan);
  is.Field("contextName", &SoundEventList::contextName);
  is.Field("SoundEvents", &SoundEventList::SoundEvents);
  is.Field("fromTables", &SoundEventList::fromTables);
  is.Field("pointerToList", &SoundEventList::pointerToList);
}

// Leading underscores are skipped: in "__Board_drop" the word begins at 2 and the next underscore
// is at 7, which gives "Board". A name without a further underscore is returned to its end, and
// one that is empty or has only underscores gives an empty string.
std::string SoundEventList::ContextOf(const std::string& eventName) {
  const std::size_t begin = eventName.find_first_not_of('_');
  return begin == eventName.npos ? "" : eventName.substr(begin, eventName.find('_', begin) - begin);
}

std::vector<SoundEvent> SoundEventList::AllEvents() const {
  // Table events are appended without a check for duplicates, so a name defined in both places
  // appears twice, with the list's own event first.
  std::vector<SoundEvent> events = SoundEvents;
  if (!fromTables) return events;
  for (const auto& [name, sound] : ReadEventTables("audio")) {
    if (sound.clip.empty() || ContextOf(name) != contextName) continue;
    // SoundManagerGlent ignores the gap between repetitions. If it is longer than the default, use a queue to
    // limit how often the sound is played.
    const bool comesInHeaps = sound.gap > EventSound().gap;
    // audioClip is only a raw pointer. The event also stores this shared pointer in temporaryClip,
    // so the clip lives as long as some copy of the event does.
    const auto clip = World::Current().Get<Sounds>().LoadTemporary(sound.clip);
    // A group that doesn't name a channel type falls back to SFX.
    events.push_back(
        {.keyName = name,
         .audioClip = clip.get(),
         .isMusic = sound.IsMusic(),
         // SoundManagerGlent only stops a loop if another event tells it to, and the tables have no such
         // events. Only music, which is replaced by the next piece, may therefore loop.
         .loop = sound.loop && sound.IsMusic(),
         .soundAction =
             comesInHeaps ? SoundEvent::SoundEventAction::PlayQueued : SoundEvent::SoundEventAction::Play,
         .audioChannel =
             EnumNamed<AudioChannel::ChannelType>(sound.group).value_or(AudioChannel::ChannelType::SFX),
         .temporaryClip = clip});
  }
  return events;
}

}  // namespace qv
