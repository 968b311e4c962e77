#pragma once

#include <string>

#include "core/ISoundManager.h"
#include "platform/base/Event.h"

namespace qv {

// The one way in which the game asks for a sound, a piece of music or a spoken line: by the name of an event,
// such as "Board_Tile_Press". What is then heard stands in content/audio. An empty name means no sound.
class AudioEventsBroadcaster {
 public:
  using Callback = ISoundManager::Callback;

  static void SendAudioEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                             Callback onFinish = {});
  // After seconds of play.
  static void SendAudioEvent(const std::string& eventName, float delay,
                             EventOption option = EventOption::PLAY);

  // SWITCH changes the music; STOP ends this piece, or, for "Music", any.
  static void SendMusicEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                             Callback onFinish = {});

  static void SendVOEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                          Callback onFinish = {});
  static void SendVOEvent(const std::string& eventName, float delay, EventOption option = EventOption::PLAY,
                          Callback onFinish = {});

  // The sound comes from where the object or the source stands; without one there is none.
  static void Send3DAudioEvent(const std::string& eventName, SceneObject* sourceObject,
                               EventOption option = EventOption::PLAY);
  static void Send3DAudioEvent(const std::string& eventName, SoundSource* audioSource);

  static bool IsPlaying(const std::string& eventName);
  static float GetAudioTime(const std::string& audioName);
  static bool ExistAudioEvent(const std::string& eventName);

  static void Init();

  // The master sound manager, made and initialised if there is none yet. Null while the game ends, and in a
  // program without sound.
  static ISoundManager* Master();
  // How it is reached; set when the classes of src/audio are registered.
  enum Lookup { EXISTING, FOUND_OR_MADE };
  inline static ISoundManager* (*findMaster)(Lookup) = nullptr;

  // Every request on its way to the master, for whoever wants to know what is asked for.
  inline static Event<const std::string&, EventOption> OnAudioEvent;
  inline static Event<const std::string&, EventOption> OnMusicEvent;
};

}  // namespace qv
