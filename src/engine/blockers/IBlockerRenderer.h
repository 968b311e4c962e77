#pragma once

namespace qv {

// What a blocker tells its drawing. The drawing makes itself known to the blocker; without one the blocker
// plays unseen.
class IBlockerRenderer {
 public:
  virtual ~IBlockerRenderer() = default;

  // It has lost a layer, perhaps its last.
  virtual void HitBlocker() = 0;
  // A layer has grown back.
  virtual void RegenBlocker() = 0;
  // It has this many layers from now on, without a hit or any growth.
  virtual void SilentChangeOfLayers(int newLayers) = 0;
  // The next move without a hit gives it a layer back.
  virtual void OneTurnFromRegenerating() {}
};

}  // namespace qv
