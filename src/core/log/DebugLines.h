#pragma once

#include "platform/base/Math.h"

namespace qv {

// What Debug cannot say in words: lines in the world, over all that the main camera shows, for so many
// seconds or for one frame. They are drawn while Debug writes, and there is a window.
struct DebugLines {
  static void DrawLine(vec3 start, vec3 end, const Color& color = Color(1, 1, 1, 1), float duration = 0);
  static void DrawRay(vec3 origin, vec3 direction, const Color& color = Color(1, 1, 1, 1),
                      float duration = 0);
};

}  // namespace qv
