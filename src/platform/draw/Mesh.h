#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Math.h"
#include "platform/content/Resource.h"
#include "platform/draw/ResourceLink.h"

namespace qv {

// Triangles of any shape, in the local space of the object that shows them. The built-in meshes are "quad"
// and "disc", each one unit wide.
class Mesh : public Resource {
 public:
  struct Corner {
    vec3 place{0, 0, 0};
    vec2 uv{0, 0};
    Color color{1, 1, 1, 1};
    int bone = 0;  // index of the bone that it follows, for a SkinnedMeshRenderer
  };

  std::vector<Corner> corners;
  // Each part is drawn with its own material. Every three indices are a triangle.
  std::vector<std::vector<std::uint16_t>> parts;

  // The bounding box of all vertices. Call UpdateBounds after changing `corners`.
  Bounds bounds;
  void UpdateBounds();

  // Creates a rectangle in the xy plane.
  static Mesh Quad(Rect area);
  static Mesh Disc(float radius, int sides);
};

using MeshLink = ResourceLink<Mesh>;
template <>
struct Value<MeshLink> {
  static const ValueKind KIND;
};

}  // namespace qv
