#pragma once

#include "audio/libraries/AbstractAudioLibrary.h"
#include "audio/libraries/AutoAssignAudioEvents.h"
#include "board/ITileSounds.h"

namespace qv {

// The sounds of one type of tile. If the template doesn't define the sound for a tile's creation, activation
// or destruction, the default for the tile's type is used.
class BasicTileAudioLibrary : public AbstractAudioLibrary, public ITileSounds, public TileAudioEvents {
 public:
  static void Describe(ClassDescription& is);

  bool playAfterStartGame = true;  // don't play sounds while the board is being set up

  void ReproduceCreatedAudio() override { ReproduceAudio(created, freeFallCreated); }
  void ReproduceActivatedAudio() override { ReproduceAudio(activated, freeFallActivated); }
  void ReproduceDestroyedAudio() override { ReproduceAudio(destroyed, freeFallDestroyed); }
  void ReproduceMatchAudio() override { ReproduceAudio(matched, freeFallMatched); }
  void ReproduceFallAudio() override { ReproduceAudio(falling, freeFallFalling); }

  void WhenCreated() override;

 private:
  void ReproduceAudio(const std::string& plain, const std::string& inFreeFall) const;
  void HandleOnStartGame(int);

  bool gameStarted = false;
};

class SpecialTileAudioLibrary : public BasicTileAudioLibrary {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
