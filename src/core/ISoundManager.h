#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/routine/Routine.h"

namespace qv {

class SceneObject;
class SoundSource;

// What to do with the requested sound or music.
enum class EventOption { PLAY, STOP, SWITCH };

// Interface of the sound managers in src/audio. Layers below src/audio, such as the UI, play sounds through
// it.
class ISoundManager {
 public:
  using Callback = std::function<void()>;

  virtual ~ISoundManager() = default;

  // Safe to call repeatedly.
  virtual void Init() = 0;

  virtual void SendSoundEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                              Callback onFinish = {}) = 0;
  // Plays the sound at the position of the source or object.
  virtual void SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource,
                                EventOption option = EventOption::PLAY) = 0;
  virtual void SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject,
                                EventOption option = EventOption::PLAY) = 0;
  // Only one piece of music plays at a time. STOP with the name "Music" stops any piece.
  virtual void ChangeMusicState(const std::string& stateName, EventOption option = EventOption::SWITCH,
                                Callback onFinish = {}) = 0;

  virtual bool IsPlaying(const std::string& eventName) = 0;
  // Returns how many seconds the event has been playing.
  virtual float GetAudioTime(const std::string& audioName) = 0;
  virtual bool ExistAudioEvent(const std::string& eventName) = 0;

  virtual void SetMusicMute(bool muted) = 0;
  virtual void SetSFXMute(bool muted) = 0;
  virtual void SetMasterMute(bool muted) = 0;
  virtual bool IsMusicMute() = 0;
  virtual bool IsSFXMute() = 0;

  // Makes this object the listener for 3D sounds until Disable3DAudio is called.
  virtual bool Enable3DAudio(SceneObject* listener) = 0;
  virtual void Disable3DAudio(SceneObject* listener = nullptr) = 0;

  virtual Routine PreLoadSoundEventLists(std::vector<std::string> lists) = 0;
  // Unloads the sound lists that no loaded scene needs.
  virtual void CleanUnusedLists() = 0;
};

}  // namespace qv
