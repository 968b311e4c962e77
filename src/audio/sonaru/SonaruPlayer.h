#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "audio/EventTable.h"
#include "platform/object/Component.h"

namespace qv {

class SonaruAudioAsset;
class SoundClip;
class SoundSource;

// Plays sounds and music: the events of the loaded assets, by their names. Nothing is ever cut off: what is
// stopped, replaced or unloaded fades out.
//
// One piece of music is heard at a time. That is the music's state, unless there is none or it yields: then
// it is the theme of the place, a piece of music that was played like any other event.
class SonaruPlayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  float musicFade = 0.9f;      // seconds from one piece to the next
  float musicFarewell = 2.5f;  // of a piece that none follows: the way to the next place is not silent
  float soundFade = 0.08f;
  // So many sounds are heard in full. More of them share that loudness, so that their sum cannot clip.
  float crowd = 2;
  int mostSounds = 24;

  void Add(SonaruAudioAsset& asset);
  void Remove(SonaruAudioAsset& asset);
  bool Knows(const std::string& eventName) const { return Find(eventName).sound; }

  // From an object it is heard in space, and a loop ends with it. "X_Stop" stops X.
  void Play(const std::string& eventName, SceneObject* from = nullptr);
  // All sounds of the event, or only those from this object.
  void Stop(const std::string& eventName, SceneObject* from = nullptr);

  // A state whose asset is not loaded is heard as soon as it is.
  void PlayMusic(const std::string& stateName);
  // If this is the state, or "Music".
  void StopMusic(const std::string& stateName);

  // What fades out counts as over.
  bool IsPlaying(const std::string& eventName) const { return Heard(eventName); }
  float TimeOf(const std::string& eventName) const;

  void EachLateFrame() override;

 private:
  struct Found {
    SonaruAudioAsset* asset = nullptr;
    const EventSound* sound = nullptr;
  };
  struct Voice {
    Ref<SoundSource> source;
    std::string event;
    std::shared_ptr<const SoundClip> clip;  // null while the voice is free
    Ref<SceneObject> from;
    double since = 0;
    float volume = 1;
    float fade = 1;  // from 0 to 1
    float fadeSeconds = 1;
    bool isEnding = false;
    bool isMusic = false;
  };

  struct Melody {
    std::size_t notes = 0;  // heard so far
    double since = 0;       // the last of them
  };

  Found Find(const std::string& eventName) const;
  const Voice* Heard(const std::string& eventName) const;
  void Begin(const std::string& eventName, Found found, SceneObject* from);
  float NextNote(const std::string& eventName, const std::vector<float>& pitches);
  Voice& FreeVoice();
  void ChooseMusic();
  void MoveOn(Voice& voice, float seconds);
  void SetVolumes(float recovery);

  std::vector<Ref<SonaruAudioAsset>> assets;
  std::vector<Voice> voices;
  std::map<std::string, Melody> melodies;
  std::string state;
  std::string theme;
  float crowdGain = 1;
};

}  // namespace qv
