#pragma once

#include "platform/draw/Painter.h"

namespace qv {

// A shape of four corners that waits to be drawn: lower left, upper left, upper right, lower right.
struct Quad {
  const Texture* texture = nullptr;
  Vertex corners[4];
  bool isSharp = false;  // its picture was made for exactly the pixels that it covers

  // A rectangle, seen from the front.
  static Quad Flat(const Texture* texture, Rect area, Rect uv, const Color& color) {
    vec2 low = area.corner, high = area.End(), from = uv.corner, to = uv.End();
    return {texture,
            {{{low, 0}, from, color},
             {{low.x, high.y, 0}, {from.x, to.y}, color},
             {{high, 0}, to, color},
             {{high.x, low.y, 0}, {to.x, from.y}, color}}};
  }
};

}  // namespace qv
