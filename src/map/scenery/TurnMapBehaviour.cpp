/*
 * Turns the map about its own z axis as a finger moves up or down, and lets it glide and spring
 * back once the finger is up. The finger handlers keep the last position and the inertia, which
 * EachFrame uses after the release. Both paths end in Turn, so totalY stays in step with the
 * rotation.
 */
#include "map/scenery/TurnMapBehaviour.h"

#include "map/camera/RubberBand.h"
#include "platform/describe/Describe.h"
#include "platform/screen/Screen.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void TurnMapBehaviour::Describe(ClassDescription& is) {
  is.Named("TurnMapBehaviour");
  is.Field("mapTransform", &TurnMapBehaviour::mapTransform);
  is.Field("sensibility", &TurnMapBehaviour::sensibility);
  is.Field("springBackSpeed", &TurnMapBehaviour::springBackSpeed);
  is.Field("minY", &TurnMapBehaviour::minY);
  is.Field("maxY", &TurnMapBehaviour::maxY);
  is.Field("inertiaDamp", &TurnMapBehaviour::inertiaDamp);
}

void TurnMapBehaviour::WhenEnabled() {
  // The subscriptions belong to this owner rather than to the component, so that WhenDisabled can
  // end them by resetting it.
  Owner* own = &listener.emplace();
  TobrinInputManager& input = *TobrinInputManager::Instance();
  input.FingerDown.Subscribe(own, [this](const FingerRecord&) {
    // The first move of a new touch then only records its position. Otherwise the map would jump
    // by the distance from the previous touch.
    lastPosition.reset();
    touching = true;
  });
  input.FingerMove.Subscribe(own, std::bind_front(&TurnMapBehaviour::HandleFingerMove, this));
  input.FingerUp.Subscribe(own, [this](const FingerRecord&) { touching = false; });
}

void TurnMapBehaviour::WhenDisabled() {
  listener.reset();
  // A finger may still be down here, and its release won't be heard. Left true, the flag would
  // keep EachFrame from springing back.
  touching = false;
}

void TurnMapBehaviour::HandleFingerMove(const FingerRecord& finger) {
  const std::optional<vec2> before = std::exchange(lastPosition, finger->position);
  if (!before) return;
  // A drag over the full height of the screen asks for sensibility degrees. With sensibility 90
  // and a height of 1000, moving y from 600 to 400 gives 18.
  const float wanted =
      sensibility * (before->y - finger->position.y) / static_cast<float>(Screen::Main().Size().y);
  const float step = RubberBand{minY, maxY}.Pull(totalY, wanted, wanted);
  if (step != 0) inertia = step;
  Turn(step);
}

void TurnMapBehaviour::EachFrame() {
  if (!touching)
    Turn(RubberBand{minY, maxY}.Release(totalY, inertia, sensibility, springBackSpeed, inertiaDamp,
                                        Object().FrameTime()));
}

void TurnMapBehaviour::Turn(float degrees) {
  if (degrees == 0) return;
  totalY += degrees;
  mapTransform->Place().SetLocalRotation(mapTransform->Place().LocalRotation() * FromEuler({0, 0, degrees}));
}

}  // namespace qv
