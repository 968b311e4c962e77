#pragma once

#include <optional>

#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

// Turns something of a map as the finger moves up and down, on the same rubber band as the camera.
class TurnMapBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  Ref<SceneObject> mapTransform;
  float sensibility = 0.1f;  // degrees for a pull over the whole screen
  float springBackSpeed = 1;
  float minY = -100;
  float maxY = 100;
  float inertiaDamp = 100;

  float totalY = 0;  // degrees so far

 private:
  void HandleFingerMove(const FingerRecord& finger);
  void Turn(float degrees);

  std::optional<Owner> listener;  // to fingers, while it is switched on
  std::optional<vec2> lastPosition;
  float inertia = 0;
  bool touching = false;
};

}  // namespace qv
