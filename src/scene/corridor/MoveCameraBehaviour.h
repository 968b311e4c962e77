#pragma once

#include <optional>

#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

// Lets a finger that goes up and down push a camera along one axis and turn it about one. It glides on when
// the finger is lifted, and springs back from beyond the ends of its range.
class MoveCameraBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class AxisType { X, Y, Z };

  // One way in which the camera is free, in units or in degrees.
  struct Freedom {
    static void Describe(ClassDescription& is);

    // Each answers how far the camera goes. The finger's way is in heights of the screen.
    float StartTouching(float fingerWay);
    float EndTouching(float seconds);
    vec3 Direction() const;

    bool active = false;
    bool inverse = false;
    AxisType axis = AxisType::X;
    float sensibility = 25;            // for one height of the screen
    float sensibilityBorders = 1.25f;  // the same at the ends of the range
    float springBackSpeed = 1;
    float minDistance = -100;  // from where the camera begins
    float maxDistance = 100;
    float inertiaDamp = 100;

    float currentDistance = 0;
    float inertia = 0;
  };

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  // For whoever has moved the camera otherwise.
  void UpdateDisplacement(float distance) { translation.currentDistance = distance; }
  void UpdateRotation(float degrees) { rotation.currentDistance = degrees; }
  void SetRotationCurrentDistance(float degrees) { UpdateRotation(degrees); }

  Ref<SceneObject> cameraTransform;
  Freedom translation;
  Freedom rotation;

 private:
  void HandleOnFingerMove(const FingerRecord& finger);
  void MoveBy(float distance, float degrees);

  Owner listening;
  std::optional<float> lastHeight;  // of the finger
  bool touching = false;
};

const EnumNames& NamesOf(MoveCameraBehaviour::AxisType);

}  // namespace qv
