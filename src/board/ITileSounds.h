#pragma once

namespace qv {

// The sounds of one kind of tile. Implemented by a component on the tile's object. A tile without this
// component is silent.
class ITileSounds {
 public:
  virtual ~ITileSounds() = default;

  virtual void ReproduceCreatedAudio() = 0;
  // Played when a power tile triggers its effect.
  virtual void ReproduceActivatedAudio() = 0;
  virtual void ReproduceDestroyedAudio() = 0;
  virtual void ReproduceMatchAudio() = 0;
  virtual void ReproduceFallAudio() = 0;
};

}  // namespace qv
