#pragma once

#include <gmock/gmock.h>

#include "audio/MasterSoundManager.h"
#include "audio/SoundManagerBase.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/config/DataConf.h"
#include "platform/content/Template.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/sound/Sounds.h"
#include "support/LevelTest.h"

namespace qv {

// Test fixture for sound, with the game's own configuration and sounds.
class SoundTest : public LevelTest {
 protected:
  using Names = std::vector<std::string>;

  SoundTest() {
    DataConf::LoadBuiltIn()->UpdateConfiguration();
    AudioEventsBroadcaster::OnAudioEvent.Subscribe(&listening, [this](auto& name, EventOption option) {
      raised.push_back(option == EventOption::STOP ? "stop " + name : name);
    });
  }
  ~SoundTest() override { DataConf::active = {}; }

  static MasterSoundManager& Master() { return *MasterSoundManager::Instance(); }
  // Replaces the sound manager in the master's template. Call it before any sound is played.
  static void ChooseManager(const std::string& name) {
    FindTemplate<MasterSoundManager>("templates/Singleton/MasterSoundManager")->soundManagerTemplate =
        FindTemplate<SoundManagerBase>("templates/audio/" + name);
  }

  static void Raise(const std::string& event, EventOption option = EventOption::PLAY) {
    AudioEventsBroadcaster::SendAudioEvent(event, option);
  }
  static const SoundClip* Clip(const std::string& path) { return Resources::All().Find<SoundClip>(path); }
  float Gain(const std::string& group) { return world.Get<Sounds>().mixer.Gain(group); }

  // Returns the clips that are currently audible.
  Names AudibleClips() {
    Names clips;
    for (const SoundSource* source : world.FindAll<SoundSource>())
      if (source->IsPlaying() && source->volume * Gain(source->group) > 0)
        clips.push_back(source->clip->path);
    std::ranges::sort(clips);
    return clips;
  }
  // Returns the audible clips after all fades have ended.
  Names AudibleClipsAfterFades() {
    StepSeconds(1.1f);
    return AudibleClips();
  }

  Names raised;  // all audio events so far, except for music
  Owner listening;
};

}  // namespace qv
