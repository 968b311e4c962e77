#pragma once

#include <string>

#include "platform/base/Event.h"

namespace qv {

enum class AudioOption { PLAY, STOP, SWITCH };

// The one way in which the game asks for a sound: by the name of an event, such as "Board_Tile_Press". What
// is heard, and whether anything is, is up to those who listen here.
class AudioEventsBroadcaster {
 public:
  inline static Event<const std::string&, AudioOption> OnAudioEvent;
  // Music, of which one piece plays at a time.
  inline static Event<const std::string&, AudioOption> OnMusicEvent;

  // Asks whether an event can be heard right now; whoever plays it answers.
  inline static Event<const std::string&, bool&> OnIsPlaying;
  static bool IsPlaying(const std::string& name) {
    bool isPlaying = false;
    OnIsPlaying(name, isPlaying);
    return isPlaying;
  }

  static void SendAudioEvent(const std::string& name, AudioOption option = AudioOption::PLAY) {
    if (!name.empty()) OnAudioEvent(name, option);
  }
  static void SendMusicEvent(const std::string& name, AudioOption option = AudioOption::SWITCH) {
    if (!name.empty()) OnMusicEvent(name, option);
  }
};

}  // namespace qv
