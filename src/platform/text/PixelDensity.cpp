/*
 * Measures how large an object's units appear on the screen, and rounds scales to steps.
 */
#include "platform/text/PixelDensity.h"

#include <cmath>

#include "platform/draw/Camera.h"
#include "platform/object/Transform.h"

namespace qv {

float PixelsPerUnit(const Camera& camera, const Transform& place) {
  vec3 origin = place.Position();
  float length = glm::length(vec3(place.Matrix()[1]));
  vec3 above = origin + glm::normalize(vec3(glm::inverse(camera.View())[1])) * length;
  return glm::distance(vec2(camera.WorldToScreen(above)), vec2(camera.WorldToScreen(origin)));
}

float SteppedScale(float scale) {
  if (scale <= 0.45f) return 0.5f;
  if (scale <= 1.07f) return 1;
  // The steps are powers of the square root of 2, so 3 becomes 4. The 0.05 lets a scale exceed a
  // step slightly: 1.43 still gives 1.41.
  return std::exp2(std::ceil(std::log2(std::min(scale, 1024.0f)) * 2 - 0.05f) / 2);
}

}  // namespace qv
