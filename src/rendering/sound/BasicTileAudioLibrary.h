#pragma once

#include <string>

#include "board/ITileSounds.h"
#include "platform/object/Component.h"

namespace qv {

// The sounds of one kind of tile. Its template names their events; one without a name stays silent. Nothing
// is heard while a board is being laid out.
class BasicTileAudioLibrary : public Component, public ITileSounds {
 public:
  static void Describe(ClassDescription& is);

  std::string created;
  std::string activated;
  std::string destroyed;
  std::string matched;
  std::string falling;
  bool playAfterStartGame = true;

  void ReproduceCreatedAudio() override { Play(created); }
  void ReproduceActivatedAudio() override { Play(activated); }
  void ReproduceDestroyedAudio() override { Play(destroyed); }
  void ReproduceMatchAudio() override { Play(matched); }
  void ReproduceFallAudio() override { Play(falling); }

 private:
  void Play(const std::string& event) const;
};

}  // namespace qv
