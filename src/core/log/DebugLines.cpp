/*
 * Hands debug lines to the current panels; a ray becomes the line from its origin to origin plus
 * direction, so the direction's length is the ray's length.
 */
#include "core/log/DebugLines.h"

#include "core/log/Debug.h"
#include "platform/panels/Panels.h"
#include "platform/screen/Screen.h"

namespace qv {

void DebugLines::DrawLine(vec3 start, vec3 end, const Color& color, float duration) {
  if (Debug::enableDebug && Screen::Main().IsOpen()) Panels::Current().Line(start, end, color, duration);
}

void DebugLines::DrawRay(vec3 origin, vec3 direction, const Color& color, float duration) {
  DrawLine(origin, origin + direction, color, duration);
}

}  // namespace qv
