#pragma once

#include <cstdint>
#include <span>

#include "platform/base/Math.h"

namespace qv {

class Camera;
class Material;
class Texture;

struct Vertex {
  vec3 position;  // in world space
  vec2 uv;        // from (0,0) at the texture's lower left to (1,1) at its upper right
  Color color{1, 1, 1, 1};
};

struct DrawCounts {
  int calls = 0;
  int triangles = 0;
  int vertices = 0;
};

// Takes the triangles of everything that one camera sees, in drawing order, and draws them in as few calls as
// their textures and materials allow. In headless mode, it only counts them.
class Painter {
 public:
  virtual ~Painter() = default;

  // Draws triangles, with three indices for each. If the texture is null, they are drawn in plain colours. If
  // the material is null, the default one is used.
  virtual void Draw(const Texture* texture, const Material* material, std::span<const Vertex> vertices,
                    std::span<const std::uint16_t> indices) = 0;

  // Clips everything drawn until the matching PopClip to this rectangle, which is in the given space.
  virtual void PushClip(const mat4& space, Rect area) = 0;
  virtual void PopClip() = 0;

  // Draws a rectangle with these corners: lower left, upper left, upper right, lower right.
  void DrawQuad(const Texture* texture, const Material* material, const Vertex (&corners)[4]) {
    static constexpr std::uint16_t INDICES[] = {0, 1, 2, 0, 2, 3};
    Draw(texture, material, corners, INDICES);
  }

  // The current camera, for billboards, which always face it.
  const Camera* camera = nullptr;

  // Totals since the frame began.
  DrawCounts counts;
};

}  // namespace qv
