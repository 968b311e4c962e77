#pragma once

#include "platform/base/Math.h"
#include "platform/object/Ref.h"
#include "platform/routine/Routine.h"

namespace qv {

class Camera;
class SceneObject;

// Returns the camera of the windows' canvas.
Camera& InterfaceCamera();

// Converts a position seen by another camera to the position on the windows' canvas that appears at the same
// pixel.
vec3 InterfacePoint(vec3 place, const Camera& seenBy);

// Draws the sprites and particles of an object in front of all windows.
void ShowOverWindows(SceneObject& object);

// Lets gems burst out at this position and fly to their counter: `count` of them, but no more than the
// template allows. Ends when the last one has arrived.
Routine FlyGems(vec3 from, Ref<SceneObject> counter, int count);

}  // namespace qv
