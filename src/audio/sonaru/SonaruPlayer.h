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

// Plays sounds and music by the event names of the loaded assets. Anything that is stopped, replaced or
// unloaded fades out instead of being cut off.
//
// Only one piece of music plays at a time. Normally this is the state, which is set with PlayMusic. If there
// is no state, or its event has "yields" set, the theme plays instead: the last piece of music that was
// started with Play.
class SonaruPlayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  float musicFade = 0.9f;  // seconds to fade from one piece to the next
  // Fade-out in seconds if no other piece follows; long enough to bridge a change of scene.
  float musicFarewell = 2.5f;
  float soundFade = 0.08f;
  // If the combined loudness of all sounds exceeds this value, they are turned down so that their sum does
  // not clip. A match of three tiles has a loudness of 1.
  float crowd = 2;
  int mostSounds = 24;

  void Add(SonaruAudioAsset& asset);
  void Remove(SonaruAudioAsset& asset);
  bool HasSound(const std::string& eventName) const { return Find(eventName).sound; }

  // If an object is given, the sound is played in 3D at its position, and a loop ends when the object is
  // destroyed. "X_Stop" stops the event X.
  void Play(const std::string& eventName, SceneObject* from = nullptr);
  // Stops all sounds of the event, or only those played at this object.
  void Stop(const std::string& eventName, SceneObject* from = nullptr);

  // If the asset with this music is not loaded yet, the music starts once it has been loaded.
  void PlayMusic(const std::string& stateName);
  // Stops the music if stateName is the current state or "Music".
  void StopMusic(const std::string& stateName);

  // Events that are fading out don't count as playing.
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
    std::size_t notes = 0;  // number of notes played so far
    double since = 0;       // time of the last note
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
