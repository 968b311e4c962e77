/*
 * Animates and chooses backdrops with three components that don't depend on each other. One adds
 * up a texture offset per frame, one picks a numbered texture when the scene starts, and one
 * pushes an object along until it has to return to its origin. The texture number is static, so it
 * outlives the component and carries over to the next scene.
 */
#include "scene/backdrops/Backgrounds.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Texture.h"

namespace qv {

void BackgroundDisplacement::Describe(ClassDescription& is) {
  using Self = BackgroundDisplacement;
  is.Named("BackgroundDisplacement");
  is.Field("backgroundRenderer", &Self::backgroundRenderer, is.FROM_OBJECT);
  is.Field("firstTextureChannel", &Self::firstTextureChannel);
  is.Field("hasSecondChannel", &Self::hasSecondChannel);
  is.Field("secondTextureChannel", &Self::secondTextureChannel);
  is.Field("speed", &Self::speed);
}

void BackgroundDisplacement::EachFrame() {
  currentOffset += speed * Object().FrameTime();
  // A shift by a whole repeating texture looks the same, so the offset can drop by 1 without a
  // visible jump: 1.05 becomes 0.05, and -1.05 becomes -0.05. This keeps the number small and its
  // fractions precise.
  for (const int axis : {0, 1})
    if (std::abs(currentOffset[axis]) > 1) currentOffset[axis] -= glm::sign(currentOffset[axis]);
  Material& material = backgroundRenderer->OwnMaterial();
  material.SetOffset(firstTextureChannel, currentOffset);
  if (hasSecondChannel) material.SetOffset(secondTextureChannel, currentOffset);
}

void BackgroundLoader::Describe(ClassDescription& is) {
  is.Named("BackgroundLoader");
  is.Field("maxBackgrounds", &BackgroundLoader::maxBackgrounds);
}

void BackgroundLoader::WhenStarted() {
  // The number is padded to three digits: 7 gives "Game/BG_007" and 12 gives "Game/BG_012".
  const std::string path = Format("Game/BG_0{}{}", levelBgIdx < 10 ? "0" : "", levelBgIdx);
  if (auto* renderer = Object().Find<Renderer>())
    renderer->OwnMaterial().SetTexture("_MainTex", Resources::All().Find<Texture>(path));
  // Advances only after the path was built, so the new number is for the next load. With 8
  // backgrounds, 3 becomes 4 and 8 becomes 8 % 8 + 1 = 1. The lower limit of 1 prevents a division
  // by zero.
  if (defaultLevelLoaded) levelBgIdx = levelBgIdx % std::max(maxBackgrounds, 1) + 1;
}

void BackgroundObjectsMover::Describe(ClassDescription& is) {
  using Self = BackgroundObjectsMover;
  is.Named("BackgroundObjectsMover");
  is.Field("movingObject", &Self::movingObject);
  is.Field("originPos", &Self::originPos);
  is.Field("direction", &Self::direction);
  is.Field("speed", &Self::speed);
  is.Field("limitedDistance", &Self::limitedDistance);
  is.Field("maxDistance", &Self::maxDistance);
  is.Field("currentDistance", &Self::currentDistance);
  is.Method("SetToOrigin", &Self::SetToOrigin);
}

void BackgroundObjectsMover::EachFrame() {
  // The distance is checked before the step, so the object can pass maxDistance by part of a step
  // before it jumps back. If maxDistance is 0, it returns to the origin in each frame.
  if (limitedDistance && currentDistance >= maxDistance) {
    currentDistance = 0;
    SetToOrigin();
  }
  const float step = speed * Object().FrameTime();
  currentDistance += step;
  Transform& place = movingObject->Place();
  // Normalizing a zero vector would divide by zero. The length of the direction has no effect on
  // the speed: (3, 0, 0) moves as fast as (1, 0, 0).
  if (direction != vec3(0))
    place.SetPosition(place.Position() + place.Rotation() * glm::normalize(direction) * step);
}

void BackgroundObjectsMover::SetToOrigin() {
  movingObject->Place().SetPosition(originPos->Place().Position());
}

}  // namespace qv
