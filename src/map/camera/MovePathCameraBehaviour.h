#pragma once

#include <optional>

#include "platform/base/Event.h"
#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

class CameraPathAnimator;
class EnumNames;

// Moves a map's camera along its path. The camera's position is a distance from the start of the path. The
// player changes it by dragging or with the mouse wheel, and the game by moving the camera to a level. The
// component is disabled until the map has been revealed.
class MovePathCameraBehaviour : public Component {
 public:
  enum class AxisType { X, Y, Z };

  static void Describe(ClassDescription& is);

  inline static Event<bool> OnAutoMovingEnded;  // raised with true if the player interrupted the movement
  inline static Event<> OnMovingStarting;       // raised whenever the player moves the camera

  void WhenCreated() override { SetEnabled(false); }
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  // Finds the path, and puts the map's camera on it.
  void InitComponent();

  // ---- Movement by the game ----

  // Moves the camera smoothly to a distance along the path. A touch by the player interrupts the movement.
  void StartAutoMove(float destination, float movingTime);

  // Moves the camera smoothly to the node of a level, whose index starts at 0. With speedInsteadOfTime,
  // movingTime is the distance per second.
  void StartAutoMove(int level, float movingTime, bool speedInsteadOfTime);

  // Moves the camera immediately to the node of a level, whose index starts at 0.
  void SetCameraAtLevel(int level);

  // Allows the player to move the camera as far as the node of a level, whose number starts at 1. This never
  // reduces the limit.
  void SetMaxDistance(int level);

  // Disable and enable this component while other code controls the camera. Calls can be nested.
  void DisablePathBehaviour(const void* sender = nullptr);
  void EnablePathBehaviour(const void* sender = nullptr);

  // Returns the current speed, as a fraction of the path per second.
  float DiffTime() const { return diffTime; }

  // ---- Movement in a single frame; both return it as a vector along AxisTranslation ----

  // Moves the camera after the player has dragged by this fraction of the screen's height.
  vec3 StartTouching(float delta);

  // Moves the camera in a frame without a touch: by inertia, by the mouse wheel, or back to the limits.
  vec3 EndTouching();

  Ref<CameraPathAnimator> pathAnimator;
  Ref<SceneObject> rig;  // the object to move along the path; defaults to the camera
  bool isEnable = true;  // whether the player can move the camera
  bool isTranslation = true;
  bool inverseTranslation = false;
  AxisType AxisTranslation = AxisType::Z;
  float T_sensibility = 25;  // distance that the camera moves if the player drags across the whole screen
  float T_sensibilityBorders = 1.25f;  // like T_sensibility, but beyond a limit
  float T_springBackSpeed = 1;
  float T_MinDistance = -100;
  float T_maxDistance = 100;
  float T_inertiaDamp = 100;
  float T_CurrentDistance = 0;
  float wheelStep = 4;  // distance for one notch of the mouse wheel

 private:
  float Clamped(float distance) const;
  float Fraction() const;
  bool IsDragging() const { return draggingFinger && draggingFinger->isDown; }
  void Seek();
  vec3 MoveBy(float step);
  Routine AutoMove(float destination, float movingTime);
  void HandleFingerDown(const FingerRecord& finger);
  void HandleFingerMove(const FingerRecord& finger);
  void HandleFingerStationary(const FingerRecord& finger);
  void HandleWheel(float notches);
  void FingerTouching(vec2 position);

  std::optional<Owner> listener;  // subscriptions to touches while the component is enabled
  FingerRecord draggingFinger;    // the last finger that touched the screen; all others are ignored
  std::optional<vec2> lastPosition;
  std::optional<float> lastTime;
  float T_inertia = 0;
  float wheelDistance = 0;  // remaining distance of wheel movements, which are spread over several frames
  float diffTime = 0;
  float initialDistance = 0;
  float currentTime = 0;
  int pathDisableLock = 0;
  bool isAutoMoving = false;
};

const EnumNames& NamesOf(MovePathCameraBehaviour::AxisType);

}  // namespace qv
