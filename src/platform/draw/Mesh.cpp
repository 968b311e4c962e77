/*
 * Builds flat meshes from code and keeps their bounding boxes. Quad and Disc fill the corners
 * first, then one part of triangle indices into them, and end with UpdateBounds, because the box
 * is stored and not derived on demand.
 */
#include "platform/draw/Mesh.h"

#include <cmath>

#include "platform/describe/Value.h"

namespace qv {

const ValueKind Value<MeshLink>::KIND{"the path of a mesh", MeshLink::Read, MeshLink::Write,
                                      detail::CopyPlain<MeshLink>};

void Mesh::UpdateBounds() {
  if (corners.empty()) return void(bounds = {});
  // Starting from the first corner keeps the origin out of the box when the mesh lies away from
  // it.
  bounds = {corners.front().place, corners.front().place};
  for (const Corner& corner : corners) bounds.Include(corner.place);
}

Mesh Mesh::Quad(Rect area) {
  Mesh mesh;
  vec2 low = area.corner, high = area.End();
  mesh.corners = {{vec3(low, 0), {0, 0}},
                  {vec3(low.x, high.y, 0), {0, 1}},
                  {vec3(high, 0), {1, 1}},
                  {vec3(high.x, low.y, 0), {1, 0}}};
  mesh.parts = {{0, 1, 2, 0, 2, 3}};
  mesh.UpdateBounds();
  return mesh;
}

Mesh Mesh::Disc(float radius, int sides) {
  Mesh mesh;
  mesh.corners.push_back({vec3(0), vec2(0.5f)});
  mesh.parts.emplace_back();
  for (int i = 0; i < sides; ++i) {
    float angle = glm::two_pi<float>() * static_cast<float>(i) / static_cast<float>(sides);
    vec2 direction(std::sin(angle), std::cos(angle));
    mesh.corners.push_back({vec3(direction * radius, 0), direction * 0.5f + 0.5f});
    // The centre is corner 0 and the rim starts at 1. With 48 sides, the last triangle is 0, 48,
    // 1: the modulo closes the circle.
    for (int corner : {0, i + 1, (i + 1) % sides + 1})
      mesh.parts.back().push_back(static_cast<std::uint16_t>(corner));
  }
  mesh.UpdateBounds();
  return mesh;
}

}  // namespace qv
