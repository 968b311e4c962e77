#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

// Shakes an object around its original position for a while. Used to shake the board's cameras during
// powerful effects.
class CameraShake : public Component {
 public:
  static void Describe(ClassDescription& is);

  float shake = 0;           // remaining seconds
  float shakeAmount = 0.7f;  // maximum distance from the original position
  float decreaseFactor = 1;

  void WhenEnabled() override { originalPos = Place().LocalPosition(); }
  void WhenDisabled() override { Place().SetLocalPosition(originalPos); }
  void EachFrame() override;

 private:
  vec3 originalPos{0, 0, 0};
};

}  // namespace qv
