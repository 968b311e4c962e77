/*
 * Draws a turning planet without a sphere: the disc is built once, and after that each frame only
 * shifts the texture over it.
 */
#include "map/hub/Globe.h"

#include <numbers>

#include "platform/describe/Describe.h"

namespace qv {

void Globe::Describe(ClassDescription& is) {
  is.Extends<MeshRenderer>();
  is.Named("Globe");
  is.Field("secondsPerTurn", &Globe::secondsPerTurn);
}

void Globe::WhenCreated() {
  constexpr int STEPS = 28;  // number of segments, both vertically and horizontally
  constexpr float PI = std::numbers::pi_v<float>;
  Mesh& half = OwnMesh();
  half.corners.clear();
  half.parts.assign(1, {});
  for (int row = 0; row <= STEPS; ++row) {
    for (int column = 0; column <= STEPS; ++column) {
      const vec2 part = vec2(column, row) / float(STEPS);
      // This is half of a unit sphere with z dropped. The middle, part (0.5, 0.5), lands at the
      // centre with texture x 0.25, so half of the texture's width shows at a time.
      const vec3 place(-std::cos(part.x * PI) * std::sin(part.y * PI), std::cos(part.y * PI), 0);
      half.corners.push_back({place / 2.0f, {part.x / 2, 1 - part.y}});
      if (row == STEPS || column == STEPS) continue;
      // Two triangles per cell. A row has 29 corners, so adding STEPS + 1 leads to the corner one
      // row further.
      for (int corner : {0, 1, STEPS + 2, 0, STEPS + 2, STEPS + 1})
        half.parts[0].push_back(static_cast<std::uint16_t>(row * (STEPS + 1) + column + corner));
    }
  }
  half.UpdateBounds();
}

void Globe::EachFrame() {
  turned = glm::fract(turned + Object().FrameTime() / secondsPerTurn);
  OwnMaterial().SetOffset("_MainTex", {1 - turned, 0});
}

}  // namespace qv
