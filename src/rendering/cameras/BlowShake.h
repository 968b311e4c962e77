#pragma once

#include "platform/object/Component.h"

namespace qv {

class CameraShake;

// Lets the board shake a little when many tiles go at once, the more, the longer; and when a line is shot.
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

  int tilesGone = 0;  // since the last frame
};

}  // namespace qv
