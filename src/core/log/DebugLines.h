#pragma once

#include "platform/base/Math.h"

namespace qv {

// Draws lines in world space for debugging, on top of everything that the main camera renders. A duration of
// 0 means one frame. Does nothing if Debug is disabled or no window is open.
struct DebugLines {
  static void DrawLine(vec3 start, vec3 end, const Color& color = Color(1, 1, 1, 1), float duration = 0);
  static void DrawRay(vec3 origin, vec3 direction, const Color& color = Color(1, 1, 1, 1),
                      float duration = 0);
};

}  // namespace qv
