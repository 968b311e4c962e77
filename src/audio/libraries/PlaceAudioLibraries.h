#pragma once

#include "audio/libraries/AbstractAudioLibrary.h"

namespace qv {

class SoundSource;

// The music that a board asks for when it comes into play.
class BoardAudioLibrary : public AbstractAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::string levelMusic;

  void ReproduceMusicClip() const;
};

// The clips of a map's projector. A map raises its sounds as events, so this only keeps them.
class MapAudioLibrary : public BoardAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  const SoundClip* projectorFirstPass = nullptr;
  const SoundClip* projectorLoop = nullptr;
  std::vector<const SoundClip*> triggers;
  Ref<SoundSource> projectorLoopSource;

  void ReproduceTriggerClip(int) const {}
};

// The sounds of a level's interface.
class GameUiAudioLibrary : public AbstractAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::string goalReachedAudioEvent;

  // For a loop, such as that of a score that counts up.
  void StartRepetitiveSound(const std::string& repetitiveSound) const;
  void StopRepetitiveSound(const std::string& repetitiveSound) const;
  void ReproduceRepetitiveClip(const std::string& repetitiveSound) const;
  void ReproduceGoalReachedClip() const;
};

}  // namespace qv
