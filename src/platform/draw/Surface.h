#pragma once

#include <cstdint>
#include <vector>

#include "platform/draw/Painter.h"

namespace qv {

// Triangles with the same texture, ready to be drawn.
struct Surface {
  const Texture* texture = nullptr;
  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> indices;
  // True if every four vertices form a quad whose image, such as a letter, was rendered for exactly the
  // pixels that it covers.
  bool isSharp = false;

  // Adds a rectangle with its corners in this order: lower left, upper left, upper right, lower right.
  void Add(Rect area, Rect uv, const Color& color) {
    auto first = static_cast<std::uint16_t>(vertices.size());
    vec2 low = area.corner, high = area.End(), from = uv.corner, to = uv.End();
    vertices.push_back({{low, 0}, from, color});
    vertices.push_back({{low.x, high.y, 0}, {from.x, to.y}, color});
    vertices.push_back({{high, 0}, to, color});
    vertices.push_back({{high.x, low.y, 0}, {to.x, from.y}, color});
    for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<std::uint16_t>(first + corner));
  }
};

}  // namespace qv
