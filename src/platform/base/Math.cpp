/*
 * Converts between angles in degrees and quaternions; ToEuler reads the angles back out of the
 * matrix that FromEuler's y * x * z product gives.
 */
#include "platform/base/Math.h"

#include <cmath>

namespace qv {

quat FromEuler(vec3 degrees) {
  vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, vec3(0, 1, 0)) * glm::angleAxis(angles.x, vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, vec3(0, 0, 1));
}

vec3 ToEuler(quat turn) {
  glm::mat3 m = glm::mat3_cast(turn);
  float sinX = -m[2][1], cosX = std::hypot(m[2][0], m[2][2]);
  vec3 angles;
  angles.x = std::atan2(sinX, cosX);
  if (cosX > 1e-5f) {
    angles.y = std::atan2(m[2][0], m[2][2]);
    angles.z = std::atan2(m[0][1], m[1][1]);
  } else {
    // With x at 90 or 270 degrees, y and z turn about the same axis, so y takes the whole turn.
    angles.y = std::atan2(-m[0][2], m[0][0]);
    angles.z = 0;
  }
  angles = glm::degrees(angles);
  for (int i = 0; i < 3; ++i)
    if (angles[i] < 0) angles[i] += 360;
  return angles;
}

}  // namespace qv
