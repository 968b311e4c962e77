#pragma once

#include <memory>
#include <string>
#include <vector>

#include "audio/glent/AudioChannel.h"
#include "platform/content/Resource.h"

namespace qv {

class SoundClip;

// Defines what SoundManagerGlent does when an event is raised.
struct SoundEvent {
  static void Describe(ClassDescription& is);

  enum class SoundEventAction { Play, Stop, PlayQueued };

  std::string keyName;
  const SoundClip* audioClip = nullptr;
  bool isMusic = false;  // fades in on the music channel
  bool loop = false;
  SoundEventAction soundAction = SoundEventAction::Play;
  AudioChannel::ChannelType audioChannel = AudioChannel::ChannelType::Master;
  float timeDelay = 0;
  bool ignoreCurrentMusic = false;  // restarts the music if it is already playing

  // Owns the clip if the event was read from the event tables.
  std::shared_ptr<const SoundClip> temporaryClip;
};

// A scene during which a SoundEventList stays loaded.
struct SceneLifeSpan {
  static void Describe(ClassDescription& is);

  enum class Scene { Splash, Main, BrivoBay, Game, Drennos = 50, Vellumor };

  Scene scene = Scene::Splash;

  // Returns the name of the scene, such as "2_BrivoBay".
  std::string ToString() const;
};

const EnumNames& NamesOf(SoundEvent::SoundEventAction);
const EnumNames& NamesOf(SceneLifeSpan::Scene);

// The events of one context. An event's context is the first word of its name.
class SoundEventList : public Resource {
 public:
  static void Describe(ClassDescription& is);

  std::vector<SceneLifeSpan> lifeSpan;
  std::string contextName;
  std::vector<SoundEvent> SoundEvents;
  // Whether to add the events of this context from the tables in content/audio, so that they need not be
  // defined twice.
  bool fromTables = false;
  const SoundEventList* pointerToList = nullptr;  // if set, that list is loaded instead

  // Returns SoundEvents, followed by the events from the tables in content/audio if fromTables is set.
  std::vector<SoundEvent> AllEvents() const;

  // Returns the first word of an event's name: "UI" for "UI_Button_click".
  static std::string ContextOf(const std::string& eventName);
};

}  // namespace qv
