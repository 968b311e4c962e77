#pragma once

#include <memory>
#include <string>
#include <vector>

#include "audio/glent/AudioChannel.h"
#include "platform/content/Resource.h"

namespace qv {

class SoundClip;

// What SoundManagerGlent does when one event is raised.
struct SoundEvent {
  static void Describe(ClassDescription& is);

  enum class SoundEventAction { Play, Stop, PlayQueued };

  std::string keyName;
  const SoundClip* audioClip = nullptr;
  bool isMusic = false;  // fades in on the music's channel
  bool loop = false;
  SoundEventAction soundAction = SoundEventAction::Play;
  AudioChannel::ChannelType audioChannel = AudioChannel::ChannelType::Master;
  float timeDelay = 0;
  bool ignoreCurrentMusic = false;  // begins anew even if it is playing

  // Keeps the clip of an event that comes from the tables.
  std::shared_ptr<const SoundClip> lentClip;
};

// A scene in which a list stays loaded.
struct SceneLifeSpan {
  static void Describe(ClassDescription& is);

  enum class Scene { Splash, Main, BrivoBay, Game, Drennos = 50, Vellumor };

  Scene scene = Scene::Splash;

  // The scene's own name.
  std::string ToString() const;
};

const EnumNames& NamesOf(SoundEvent::SoundEventAction);
const EnumNames& NamesOf(SceneLifeSpan::Scene);

// The events of one context: those whose names begin with the same word.
class SoundEventList : public Resource {
 public:
  static void Describe(ClassDescription& is);

  std::vector<SceneLifeSpan> lifeSpan;
  std::string contextName;
  std::vector<SoundEvent> SoundEvents;
  // Also has the events of its context from the tables of content/audio, so that nothing is written twice.
  bool fromTables = false;
  const SoundEventList* pointerToList = nullptr;  // is loaded in its place

  // Its own events, then those of the tables.
  std::vector<SoundEvent> AllEvents() const;

  // "UI" for "UI_Button_click".
  static std::string ContextOf(const std::string& eventName);
};

}  // namespace qv
