/*
 * Turns vertical finger movement into camera movement along one axis and rotation about one axis.
 * Finger events drive it while a finger is down, and EachFrame takes over when none is. Either
 * way, the two Freedom objects work out the steps and MoveBy applies them. Each Freedom keeps its
 * own count of the distance travelled and does not read it back from the camera.
 */
#include "scene/corridor/MoveCameraBehaviour.h"

#include "platform/describe/Describe.h"
#include "platform/screen/Screen.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

namespace {

// Returns 1 for distances up to 1, and decreasing values beyond that.
float Nearness(float distance) { return 1 / std::max(1.0f, std::abs(distance)); }

}  // namespace

const EnumNames& NamesOf(MoveCameraBehaviour::AxisType) {
  static const EnumNames names{"X", "Y", "Z"};
  return names;
}

void MoveCameraBehaviour::Freedom::Describe(ClassDescription& is) {
  using Self = Freedom;
  is.Field("active", &Self::active);
  is.Field("inverse", &Self::inverse);
  is.Field("axis", &Self::axis);
  is.Field("sensibility", &Self::sensibility);
  is.Field("sensibilityBorders", &Self::sensibilityBorders);
  is.Field("springBackSpeed", &Self::springBackSpeed);
  is.Field("minDistance", &Self::minDistance);
  is.Field("maxDistance", &Self::maxDistance);
  is.Field("inertiaDamp", &Self::inertiaDamp);
}

// The columns of the identity matrix are the unit vectors, so Y gives (0, 1, 0). This relies on
// the order of AxisType.
vec3 MoveCameraBehaviour::Freedom::Direction() const { return mat4(1)[static_cast<int>(axis)]; }

float MoveCameraBehaviour::Freedom::StartTouching(float fingerWay) {
  if (!active) return 0;
  if (inverse) fingerWay = -fingerWay;
  const float atBorder = fingerWay * sensibilityBorders;
  float step = fingerWay * sensibility;
  // A step that would reach an end of the range is replaced by a much smaller one, which shrinks
  // further out. With the default values and a finger way of 0.1, the step is 2.5 inside the
  // range, 0.125 at a distance of 99 and about 0.03 at 104.
  if (currentDistance + step >= maxDistance)
    step = atBorder * Nearness(currentDistance + atBorder - maxDistance);
  else if (currentDistance + step <= minDistance)
    step = atBorder * Nearness(currentDistance - atBorder - minDistance);
  currentDistance += step;
  // A step of zero keeps the last inertia, so the camera can still glide on from it.
  if (step != 0) inertia = step;
  return step;
}

float MoveCameraBehaviour::Freedom::EndTouching(float seconds) {
  if (!active) return 0;
  // Zero inside the range, positive above it and negative below. The inner max keeps the bounds in
  // order, which std::clamp requires.
  const float beyond =
      currentDistance - std::clamp(currentDistance, minDistance, std::max(minDistance, maxDistance));
  // With an inertiaDamp of 5, a frame of 0.02 seconds takes away a tenth of the inertia. Outside
  // the range it is dropped, so that only the spring acts.
  inertia = beyond == 0 ? glm::mix(inertia, 0.0f, std::min(seconds * inertiaDamp, 1.0f)) : 0;
  // Pulls against the sign of beyond and is zero inside the range. With the default values, 5
  // units past the end and a frame of 0.02 seconds, the camera moves back by about 0.48.
  const float spring = -glm::sign(beyond) * (1 - Nearness(std::abs(beyond) + sensibility)) * springBackSpeed;
  const float step = (inertia + spring) * sensibility * seconds;
  currentDistance += step;
  return step;
}

void MoveCameraBehaviour::Describe(ClassDescription& is) {
  using Self = MoveCameraBehaviour;
  is.Named("MoveCameraBehaviour");
  is.Field("cameraTransform", &Self::cameraTransform);
  is.Field("translation", &Self::translation);
  is.Field("rotation", &Self::rotation);
  is.Method("UpdateDisplacement", &Self::UpdateDisplacement);
  is.Method("UpdateRotation", &Self::UpdateRotation);
  is.Method("SetRotationCurrentDistance", &Self::SetRotationCurrentDistance);
}

void MoveCameraBehaviour::WhenCreated() {
  if (!cameraTransform) cameraTransform = Object();
  translation.currentDistance = glm::dot(cameraTransform->Place().Position(), translation.Direction());
  // Turns the relative limits into absolute ones: a camera starting at 20 with limits of -100 and
  // 100 gets -80 and 120. The rotation needs no such shift, as its count starts at 0.
  translation.minDistance += translation.currentDistance;
  translation.maxDistance += translation.currentDistance;
}

void MoveCameraBehaviour::WhenEnabled() {
  TobrinInputManager& input = *TobrinInputManager::Instance();
  input.FingerDown.Subscribe(&listening, [this](const FingerRecord&) {
    // The first move of a new touch then only records the height. Otherwise the camera would jump
    // by the distance between the two touches.
    lastHeight.reset();
    touching = true;
  });
  input.FingerMove.Subscribe(&listening, [this](const FingerRecord& finger) { HandleOnFingerMove(finger); });
  input.FingerUp.Subscribe(&listening, [this](const FingerRecord&) { touching = false; });
}

void MoveCameraBehaviour::WhenDisabled() {
  listening.EndAllOwned();
  // The end of the touch is no longer heard once the subscriptions are gone, and a flag left on
  // would keep EachFrame idle after enabling again.
  touching = false;
}

void MoveCameraBehaviour::HandleOnFingerMove(const FingerRecord& finger) {
  const std::optional<float> before = std::exchange(lastHeight, finger->position.y);
  if (!before) return;
  // On a screen 2000 high, going from y 800 to 600 gives 0.1.
  const float way = (*before - finger->position.y) / static_cast<float>(Screen::Main().Size().y);
  MoveBy(translation.StartTouching(way), rotation.StartTouching(way));
}

void MoveCameraBehaviour::EachFrame() {
  if (!touching)
    MoveBy(translation.EndTouching(Object().FrameTime()), rotation.EndTouching(Object().FrameTime()));
}

void MoveCameraBehaviour::MoveBy(float distance, float degrees) {
  Transform& place = cameraTransform->Place();
  if (distance != 0)
    place.SetPosition(place.Position() + place.Rotation() * (translation.Direction() * distance));
  if (degrees != 0) place.SetLocalRotation(place.LocalRotation() * FromEuler(rotation.Direction() * degrees));
}

}  // namespace qv
