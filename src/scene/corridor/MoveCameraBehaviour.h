#pragma once

#include <optional>

#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

// Moves and rotates a camera when the player swipes up or down. Movement and rotation each use a single axis.
// The camera keeps gliding after the finger is lifted, and springs back if it has left its range.
class MoveCameraBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class AxisType { X, Y, Z };

  // One degree of freedom of the camera, in units or degrees.
  struct Freedom {
    static void Describe(ClassDescription& is);

    // Both functions return how far to move the camera. `fingerWay` is the movement of the finger as a
    // fraction of the screen's height.
    float StartTouching(float fingerWay);
    float EndTouching(float seconds);
    vec3 Direction() const;

    bool active = false;
    bool inverse = false;
    AxisType axis = AxisType::X;
    float sensibility = 25;            // camera movement for a swipe over the full height of the screen
    float sensibilityBorders = 1.25f;  // like sensibility, but at the ends of the range
    float springBackSpeed = 1;
    float minDistance = -100;  // relative to the camera's initial position
    float maxDistance = 100;
    float inertiaDamp = 100;

    float currentDistance = 0;
    float inertia = 0;
  };

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  // Call these after the camera has been moved by other means.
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
  std::optional<float> lastHeight;  // last y coordinate of the finger
  bool touching = false;
};

const EnumNames& NamesOf(MoveCameraBehaviour::AxisType);

}  // namespace qv
