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
  // Plays the sound for a step of a cascade, counted from 0. Long cascades repeat the last sound.
  virtual void ReproduceComboClip(int combo);
  // Does nothing: the level's UI plays the sound when the star lights up.
  void ReproduceAchieveStarsClip(int) const {}
};

// Plays no sounds for cascades. Each step only advances brivoAudioIndex, an index into
// brivoCombosAudioEvents.
class QVMatch3BoardAudioLibrary : public Match3BoardAudioLibrary {
 public:
  static void Describe(ClassDescription& is);

  std::vector<std::string> brivoCombosAudioEvents;
  int brivoAudioIndex = 0;

  void ReproduceComboClip(int combo) override;
};

}  // namespace qv
