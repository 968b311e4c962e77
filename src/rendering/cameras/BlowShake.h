#pragma once

#include "platform/object/Component.h"

namespace qv {

class CameraShake;

// Shakes the camera when many tiles are destroyed at once (the more tiles, the longer), and when a power tile
// clears a row or column.
class BlowShake : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<CameraShake> cameraShake;
  int leastTiles = 7;
  float secondsPerTile = 0.025f;
  float longest = 0.35f;
  float secondsPerLine = 0.12f;

  void WhenCreated() override;
  void EachFrame() override;

 private:
  void ShakeFor(float seconds);

  int tilesGone = 0;  // tiles destroyed since the last frame
};

}  // namespace qv
