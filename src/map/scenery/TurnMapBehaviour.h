#pragma once

#include <optional>

#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

// Rotates a part of the map when the player drags up or down, with elastic limits like those of the camera.
class TurnMapBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  Ref<SceneObject> mapTransform;
  float sensibility = 0.1f;  // degrees for dragging across the whole screen
  float springBackSpeed = 1;
  float minY = -100;
  float maxY = 100;
  float inertiaDamp = 100;

  float totalY = 0;  // in degrees

 private:
  void HandleFingerMove(const FingerRecord& finger);
  void Turn(float degrees);

  std::optional<Owner> listener;  // subscriptions to touches while the component is enabled
  std::optional<vec2> lastPosition;
  float inertia = 0;
  bool touching = false;
};

}  // namespace qv
