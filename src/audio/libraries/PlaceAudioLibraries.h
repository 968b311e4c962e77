#pragma once

#include "audio/libraries/AbstractAudioLibrary.h"

namespace qv {

class SoundSource;

// The music of a board, which starts when the board becomes active.
class BoardAudioLibrary : public AbstractAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::string levelMusic;

  void ReproduceMusicClip() const;
};

// The clips of a map's projector. They are only stored, because maps play their sounds through events.
class MapAudioLibrary : public BoardAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  const SoundClip* projectorFirstPass = nullptr;
  const SoundClip* projectorLoop = nullptr;
  std::vector<const SoundClip*> triggers;
  Ref<SoundSource> projectorLoopSource;

  void ReproduceTriggerClip(int) const {}
};

// The sounds of the level's UI.
class GameUiAudioLibrary : public AbstractAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::string goalReachedAudioEvent;

  // Starts a looping sound, such as the one for a score that is counting up.
  void StartRepetitiveSound(const std::string& repetitiveSound) const;
  void StopRepetitiveSound(const std::string& repetitiveSound) const;
  void ReproduceRepetitiveClip(const std::string& repetitiveSound) const;
  void ReproduceGoalReachedClip() const;
};

}  // namespace qv
