#pragma once

namespace qv {

// The sounds of one kind of tile. A component on the tile's object fulfils it; without one the tile is
// silent.
class ITileSounds {
 public:
  virtual ~ITileSounds() = default;

  virtual void ReproduceCreatedAudio() = 0;
  // A power tile sets off what it carries.
  virtual void ReproduceActivatedAudio() = 0;
  virtual void ReproduceDestroyedAudio() = 0;
  virtual void ReproduceMatchAudio() = 0;
  virtual void ReproduceFallAudio() = 0;
};

}  // namespace qv
