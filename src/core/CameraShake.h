#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

// Throws an object about its place for a while: the one that carries the board's cameras, when something
// heavy happens.
class CameraShake : public Component {
 public:
  static void Describe(ClassDescription& is);

  float shake = 0;           // seconds of shaking that are left
  float shakeAmount = 0.7f;  // how far it is thrown at most
  float decreaseFactor = 1;

  void WhenEnabled() override { originalPos = Place().LocalPosition(); }
  void WhenDisabled() override { Place().SetLocalPosition(originalPos); }
  void EachFrame() override;

 private:
  vec3 originalPos{0, 0, 0};
};

}  // namespace qv
