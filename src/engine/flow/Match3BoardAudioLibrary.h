#pragma once

#include <string>
#include <vector>

#include "audio/libraries/AbstractAudioLibrary.h"

namespace qv {

// The sounds of the board as a whole.
class Match3BoardAudioLibrary : public AbstractAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::string boardAppearAudioEvent;
  std::string boardShuffleAudioEvent;
  std::string switchForwardAudioEvent;
  std::string switchBackAudioEvent;
  std::string freeFallTileCreatedAudioEvent;
  std::vector<std::string> matchCombosAudioEvents;

  void ReproduceAppearClip() const;
  void ReproduceShuffleClip() const;
  void ReproduceSwitchForwardClip() const;
  void ReproduceSwitchBackClip() const;
  void ReproduceSFreeFallTileCreatedClip() const;
  // The sound of a cascade's step, from 0; long cascades stay with the last one.
  virtual void ReproduceComboClip(int combo);
  // Silent: the level's screen sounds the star that the player sees light up.
  void ReproduceAchieveStarsClip(int) const {}
};

// A board whose cascades only count through the robot's sounds, and are silent themselves.
class QVMatch3BoardAudioLibrary : public Match3BoardAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::vector<std::string> brivoCombosAudioEvents;
  int brivoAudioIndex = 0;

  void ReproduceComboClip(int combo) override;
};

}  // namespace qv
