#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// The sounds of the board as a whole. Content names the sound events; one without a name stays silent.
class Match3BoardAudioLibrary : public Component {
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
};

}  // namespace qv
