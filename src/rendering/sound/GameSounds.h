#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "core/AudioEventsBroadcaster.h"
#include "core/Singleton.h"

namespace qv {

class SoundClip;
class SoundSource;

// Makes heard what the game asks for through AudioEventsBroadcaster. Its template says which sound belongs to
// which event; an event that is not named there stays silent. One piece of music plays at a time, and the
// next one fades in while the last fades out.
class GameSounds : public Singleton<GameSounds> {
 public:
  static void Describe(ClassDescription& is);

  struct Sound {
    static void Describe(ClassDescription& is);

    const SoundClip* clip = nullptr;
    std::string group = "SFX";
    float volume = 1;
    // Seconds before it can begin again: a row of tiles that land together makes one sound.
    float gap = 0.05f;
    // So much higher or lower at random, as a part of its pitch: what is heard often never sounds quite the
    // same.
    float variety = 0;
    bool loop = false;
  };

  std::map<std::string, Sound> events;
  // Seconds in which music comes in or goes out.
  float musicFade = 0.8f;

  void WhenCreated() override;
  void EachFrame() override;

 private:
  struct Playing {
    std::string event;
    Ref<SoundSource> source;
    double since = 0;
  };
  struct Music : Playing {
    float goal = 0;  // the volume to which it fades
  };

  void Hear(const std::string& event, AudioOption option);
  void HearMusic(const std::string& event, AudioOption option);
  bool IsPlaying(const std::string& event) const;
  void Play(const std::string& event, const Sound& sound);
  void SwitchMusicTo(const std::string& event, const Sound& sound);
  // The source that has been silent or playing longest.
  Playing& FreeSource();
  static void Begin(Playing& playing, const std::string& event, const Sound& sound, float volume);

  std::vector<Playing> sources;
  std::array<Music, 2> music;
};

}  // namespace qv
