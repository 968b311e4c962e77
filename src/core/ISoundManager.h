#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/routine/Routine.h"

namespace qv {

class SceneObject;
class SoundSource;

// What is to be done with the event that a request names.
enum class EventOption { PLAY, STOP, SWITCH };

// Whoever makes the game's events heard. The managers stand in src/audio; what lies below them, as the
// windows do, knows them by this face.
class ISoundManager {
 public:
  using Callback = std::function<void()>;

  virtual ~ISoundManager() = default;

  // May be called any number of times.
  virtual void Init() = 0;

  virtual void SendSoundEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                              Callback onFinish = {}) = 0;
  // The sound comes from where the source or the object stands.
  virtual void SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource,
                                EventOption option = EventOption::PLAY) = 0;
  virtual void SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject,
                                EventOption option = EventOption::PLAY) = 0;
  // One piece plays at a time. To stop "Music" stops whichever it is.
  virtual void ChangeMusicState(const std::string& stateName, EventOption option = EventOption::SWITCH,
                                Callback onFinish = {}) = 0;

  virtual bool IsPlaying(const std::string& eventName) = 0;
  // For how many seconds it has been playing.
  virtual float GetAudioTime(const std::string& audioName) = 0;
  virtual bool ExistAudioEvent(const std::string& eventName) = 0;

  virtual void SetMusicMute(bool muted) = 0;
  virtual void SetSFXMute(bool muted) = 0;
  virtual void SetMasterMute(bool muted) = 0;
  virtual bool IsMusicMute() = 0;
  virtual bool IsSFXMute() = 0;

  // Sounds in space are heard from this object, until that is taken back.
  virtual bool Enable3DAudio(SceneObject* listener) = 0;
  virtual void Disable3DAudio(SceneObject* listener = nullptr) = 0;

  virtual Routine PreLoadSoundEventLists(std::vector<std::string> lists) = 0;
  // Drops the lists that no loaded scene needs.
  virtual void CleanUnusedLists() = 0;
};

}  // namespace qv
