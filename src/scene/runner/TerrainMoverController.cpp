/*
 * Gives the impression of running by scrolling ground textures and sliding groups of objects past.
 * EachFrame shifts the textures, while each group is moved by a routine of its own, started at the
 * beginning or later by key. All of them read environmentSpeed anew in each frame, so a change of
 * speed also affects passes already under way. Speed changes run in a single replaceable routine,
 * and inInitialPos tells other classes when a group is between passes.
 */
#include "scene/runner/TerrainMoverController.h"

#include "core/log/Debug.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"

namespace qv {

void TerrainMoverController::MovingGroup::Describe(ClassDescription& is) {
  is.Field("group", &MovingGroup::group);
  is.Field("enabled", &MovingGroup::enabled);
  is.Field("keyName", &MovingGroup::keyName);
  is.Field("initialPos", &MovingGroup::initialPos);
  is.Field("amplitude", &MovingGroup::amplitude);
  is.Field("speed", &MovingGroup::speed);
  is.Field("waitTime", &MovingGroup::waitTime);
  is.Field("autoStart", &MovingGroup::autoStart);
  is.Field("loop", &MovingGroup::loop);
  is.Field("vertical", &MovingGroup::vertical);
}

void TerrainMoverController::Describe(ClassDescription& is) {
  using Self = TerrainMoverController;
  is.Named("TerrainMoverController");
  is.Field("layersRenderers", &Self::layersRenderers);
  is.Field("offsetSpeeds", &Self::offsetSpeeds);
  is.Field("textureProperty", &Self::textureProperty);
  is.Field("environmentSpeed", &Self::environmentSpeed);
  is.Field("movingGroups", &Self::movingGroups);
  is.Method("TriggerMovingGroup", &Self::TriggerMovingGroup);
  // Registered under the public method's name but bound to the variant that takes a CallArgument,
  // which carries both speed and duration.
  is.Method("ChangeEnvironmentSpeed", &Self::ChangeSpeedAsCalled);
}

void TerrainMoverController::WhenStarted() {
  // The routines keep pointers to these elements across frames, so movingGroups must not be
  // resized once they run.
  for (MovingGroup& moving : movingGroups)
    if (moving.autoStart) Start(Movement(&moving));
}

void TerrainMoverController::EachFrame() {
  // The shorter list sets the limit, so a layer without a speed stands still.
  for (std::size_t i = 0; i < std::min(layersRenderers.size(), offsetSpeeds.size()); ++i) {
    if (!layersRenderers[i]) continue;
    Material& material = layersRenderers[i]->OwnMaterial();
    float offset =
        material.GetOffset(textureProperty).x + offsetSpeeds[i] * Object().FrameTime() * environmentSpeed;
    // Takes off whole texture widths so that the offset doesn't keep growing: 2.3 loses 2 and
    // becomes 0.3. The jump is invisible only if the texture repeats horizontally.
    if (offset > 1) offset -= std::ceil(offset) - 1;
    material.SetOffset(textureProperty, {offset, 0});
  }
}

void TerrainMoverController::TriggerMovingGroup(const std::string& key) {
  if (MovingGroup* moving = GetMovingGroup(key)) Start(Movement(moving));
}

TerrainMoverController::MovingGroup* TerrainMoverController::GetMovingGroup(const std::string& key) {
  const auto found = std::ranges::find(movingGroups, key, &MovingGroup::keyName);
  if (found != movingGroups.end()) return &*found;
  Debug::Log("[TerrainMoverController] No Moving group found with key " + key);
  return nullptr;
}

Routine TerrainMoverController::Movement(MovingGroup* moving) {
  if (!moving->group) co_return LogError("[TerrainMoverController] Wrong config. group null");
  if (!moving->enabled) co_return;
  const int axis = moving->vertical ? 1 : 0;
  const auto along = [&] { return moving->group->Place().LocalPosition()[axis]; };
  // Reads the position again before writing it, so the other two coordinates are preserved.
  const auto put = [&](float value) {
    vec3 place = moving->group->Place().LocalPosition();
    place[axis] = value;
    moving->group->Place().SetLocalPosition(place);
  };
  put(moving->initialPos);
  do {
    co_await Seconds(moving->waitTime);
    // Cleared only after the wait, so the group still counts as between passes during waitTime.
    moving->inInitialPos = false;
    // With amplitude 10, speed 4 and environmentSpeed 0.5, the group covers 2 units per second and
    // needs about 10 seconds from 10 to -10. At environmentSpeed 0 it stands still in mid-pass and
    // goes on when the speed rises.
    while (along() > -moving->amplitude) {
      put(along() - Object().FrameTime() * moving->speed * environmentSpeed);
      co_await NextFrame();
    }
    // A group that doesn't loop rests here until it is triggered again, which first puts it back
    // at initialPos.
    put(moving->amplitude);
    moving->inInitialPos = true;
  } while (moving->loop);
}

void TerrainMoverController::ChangeEnvironmentSpeed(float newSpeed, float changeTime,
                                                    const Curve& acelerationCurve) {
  // Two transitions at once would overwrite each other's speed. The new one continues from the
  // speed reached so far.
  transition.Stop();
  transition = Start(DoChangeEnvironmentSpeed(newSpeed, changeTime, acelerationCurve));
}

void TerrainMoverController::ChangeSpeedAsCalled(CallArgument call) {
  // A text that isn't a number gives a duration of 0, so the speed changes at once.
  ChangeEnvironmentSpeed(static_cast<float>(call.number), ParseNumber<float>(call.text).value_or(0));
}

// The curve is taken by value because the routine outlives the call. A reference could point to
// the caller's temporary default argument, which is gone by the next frame.
Routine TerrainMoverController::DoChangeEnvironmentSpeed(float newSpeed, float changeTime, Curve curve) {
  const float before = environmentSpeed;
  // A changeTime of 0 skips the loop, so there is no division by zero.
  for (float time = 0; time < changeTime; time += Object().FrameTime()) {
    const float fraction = curve.IsEmpty() ? time / changeTime : curve.At(time / changeTime);
    environmentSpeed = glm::mix(before, newSpeed, std::clamp(fraction, 0.0f, 1.0f));
    co_await NextFrame();
  }
  // The loop ends before the fraction is set to 1, so the exact target is assigned here.
  environmentSpeed = newSpeed;
}

}  // namespace qv
