#pragma once

#include <string>

#include "core/ISoundManager.h"
#include "platform/base/Event.h"

namespace qv {

// Entry point for all sound effects, music and voice lines. Sounds are requested by event name, such as
// "Board_Tile_Press"; content/audio defines what each event plays. Requests with an empty name are ignored.
class AudioEventsBroadcaster {
 public:
  using Callback = ISoundManager::Callback;

  static void SendAudioEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                             Callback onFinish = {});
  // The delay is in seconds of game time.
  static void SendAudioEvent(const std::string& eventName, float delay,
                             EventOption option = EventOption::PLAY);

  // PLAY and SWITCH change the music to this piece. STOP stops it, or any music if the name is "Music". If
  // the previous request has stopped this piece by its name, PLAY does nothing, and only SWITCH starts it
  // again.
  static void SendMusicEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                             Callback onFinish = {});

  static void SendVOEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                          Callback onFinish = {});
  static void SendVOEvent(const std::string& eventName, float delay, EventOption option = EventOption::PLAY,
                          Callback onFinish = {});

  // Plays the sound at the position of the object or source. Does nothing if it is null.
  static void Send3DAudioEvent(const std::string& eventName, SceneObject* sourceObject,
                               EventOption option = EventOption::PLAY);
  static void Send3DAudioEvent(const std::string& eventName, SoundSource* audioSource);

  static bool IsPlaying(const std::string& eventName);
  static float GetAudioTime(const std::string& audioName);
  static bool ExistAudioEvent(const std::string& eventName);

  static void Init();

  // Returns the master sound manager, creating and initialising it if necessary. Returns null during shutdown
  // and in programs without sound.
  static ISoundManager* Master();
  // findMaster returns the master sound manager. src/audio sets this pointer when it registers its classes,
  // because src/core cannot depend on src/audio.
  enum Lookup { EXISTING, FOUND_OR_MADE };
  inline static ISoundManager* (*findMaster)(Lookup) = nullptr;

  // Raised for each request before it is passed to the master sound manager.
  inline static Event<const std::string&, EventOption> OnAudioEvent;
  inline static Event<const std::string&, EventOption> OnMusicEvent;
};

}  // namespace qv
