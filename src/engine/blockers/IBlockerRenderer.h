#pragma once

namespace qv {

// The visuals of a blocker, which register themselves with it. A blocker without visuals is invisible.
class IBlockerRenderer {
 public:
  virtual ~IBlockerRenderer() = default;

  // Called when the blocker has lost a layer, possibly its last.
  virtual void HitBlocker() = 0;
  // Called when a layer has grown back.
  virtual void RegenBlocker() = 0;
  // Called when the number of layers is set directly, without a hit or growth.
  virtual void SilentChangeOfLayers(int newLayers) = 0;
  // Called when the next move without a hit will restore a layer.
  virtual void OneTurnFromRegenerating() {}
};

}  // namespace qv
