#pragma once

#include <cstdint>
#include <span>

#include "platform/base/Math.h"

namespace qv {

class Camera;
class Material;
class Texture;

struct Vertex {
  vec3 position;  // in the world
  vec2 uv;        // from the texture's lower left (0,0) to its upper right (1,1)
  Color color{1, 1, 1, 1};
};

// What drawing costs.
struct DrawCounts {
  int calls = 0;
  int triangles = 0;
  int vertices = 0;
};

// Takes the triangles of everything that one camera sees, in drawing order, and sends them out in as few
// calls as their textures and materials allow. Without a window it only counts them.
class Painter {
 public:
  virtual ~Painter() = default;

  // Draws triangles, three indices each. No texture means plain colour, no material the usual one.
  virtual void Draw(const Texture* texture, const Material* material, std::span<const Vertex> vertices,
                    std::span<const std::uint16_t> indices) = 0;

  // Everything drawn until the matching PopClip shows only inside of this box of the world, turned as the
  // matrix says.
  virtual void PushClip(const mat4& space, Rect area) = 0;
  virtual void PopClip() = 0;

  // Draws a rectangle that is given by its corners: lower left, upper left, upper right, lower right.
  void DrawQuad(const Texture* texture, const Material* material, const Vertex (&corners)[4]) {
    static constexpr std::uint16_t INDICES[] = {0, 1, 2, 0, 2, 3};
    Draw(texture, material, corners, INDICES);
  }

  // Who looks, for what turns towards its viewer.
  const Camera* camera = nullptr;

  // What was drawn since the frame began.
  DrawCounts counts;
};

}  // namespace qv
