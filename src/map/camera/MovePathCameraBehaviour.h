#pragma once

#include <optional>

#include "platform/base/Event.h"
#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

class CameraPathAnimator;
class EnumNames;

// Moves a map's camera along its path. All there is to know is one number, the distance from the path's
// start: a finger pulls it, the wheel turns it, and the game lets it glide to a level. It is switched off
// until the map is scanned into view.
class MovePathCameraBehaviour : public Component {
 public:
  enum class AxisType { X, Y, Z };

  static void Describe(ClassDescription& is);

  inline static Event<bool> OnAutoMovingEnded;  // true if the player interrupted it
  inline static Event<> OnMovingStarting;       // the player moves the map

  void WhenCreated() override { SetEnabled(false); }
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  // Puts the map's camera on the path.
  void InitComponent();

  // ---- Moves of the game ----

  // Glides to a distance. A touch stops it where it is.
  void StartAutoMove(float destination, float movingTime);

  // The same to the node of a level, counted from 0; the time may be given as a distance a second.
  void StartAutoMove(int level, float movingTime, bool speedInsteadOfTime);

  // Is at the node of a level at once, counted from 0.
  void SetCameraAtLevel(int level);

  // Lets the player pull as far as the node of a level, counted from 1. The limit never comes nearer.
  void SetMaxDistance(int level);

  // For whoever takes the camera for a while; they are counted.
  void DisablePathBehaviour(const void* sender = nullptr);
  void EnablePathBehaviour(const void* sender = nullptr);

  // The part of the path that it covers in a second.
  float DiffTime() const { return diffTime; }

  // ---- One step of the distance, told as a vector along AxisTranslation ----

  // The finger has moved by this part of the screen's height.
  vec3 StartTouching(float delta);

  // A frame without a finger.
  vec3 EndTouching();

  Ref<CameraPathAnimator> pathAnimator;
  Ref<SceneObject> rig;  // what rides on the path, if that is more than the camera
  bool isEnable = true;  // the player may move it
  bool isTranslation = true;
  bool inverseTranslation = false;
  AxisType AxisTranslation = AxisType::Z;
  float T_sensibility = 25;            // the distance for a pull over the whole screen,
  float T_sensibilityBorders = 1.25f;  // and beyond a limit
  float T_springBackSpeed = 1;
  float T_MinDistance = -100;
  float T_maxDistance = 100;
  float T_inertiaDamp = 100;
  float T_CurrentDistance = 0;
  float wheelStep = 4;  // the distance for one notch

 private:
  float Clamped(float distance) const;
  float Fraction() const;
  bool IsPulled() const { return puller && puller->isDown; }
  void Seek();
  vec3 MoveBy(float step);
  Routine AutoMove(float destination, float movingTime);
  void HandleFingerDown(const FingerRecord& finger);
  void HandleFingerMove(const FingerRecord& finger);
  void HandleFingerStationary(const FingerRecord& finger);
  void HandleWheel(float notches);
  void FingerTouching(vec2 position);

  std::optional<Owner> listener;  // to fingers, while it is switched on
  FingerRecord puller;            // the last finger that came down: any other only rests on the screen
  std::optional<vec2> lastPosition;
  std::optional<float> lastTime;
  float T_inertia = 0;
  float wheelWay = 0;  // to be made yet, as each turn is spread over some frames
  float diffTime = 0;
  float initialDistance = 0;
  float currentTime = 0;
  int pathDisableLock = 0;
  bool isAutoMoving = false;
};

const EnumNames& NamesOf(MovePathCameraBehaviour::AxisType);

}  // namespace qv
