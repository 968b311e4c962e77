#pragma once

#include <cstdint>
#include <span>

#include "platform/base/Math.h"

namespace qv {

class Material;
class Texture;

struct Vertex {
  vec3 position;       // in the world
  vec2 uv;
  Color color{1, 1, 1, 1};
};

// Takes the triangles of everything that one camera sees, in drawing order, and sends them out in as few calls as their
// textures and materials allow. Without a window it only counts them.
class Painter {
 public:
  virtual ~Painter() = default;

  // Draws triangles, three indices each. No texture means plain colour, no material the usual one.
  virtual void Draw(const Texture* texture, const Material* material, std::span<const Vertex> vertices,
                    std::span<const std::uint16_t> indices) = 0;

  // Everything drawn until the matching PopClip shows only inside of this box of the world, turned as the matrix says.
  virtual void PushClip(const mat4& space, Rect area) = 0;
  virtual void PopClip() = 0;
};

}  // namespace qv
