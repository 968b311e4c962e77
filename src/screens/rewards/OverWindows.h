#pragma once

#include "platform/base/Math.h"
#include "platform/object/Ref.h"
#include "platform/routine/Routine.h"

namespace qv {

class Camera;
class SceneObject;

// The camera of the windows' canvas.
Camera& InterfaceCamera();

// The place on the windows' canvas that covers what another camera shows.
vec3 InterfacePoint(vec3 place, const Camera& seenBy);

// Lets the sprites and particles of an object be drawn in front of all windows.
void ShowOverWindows(SceneObject& object);

// So many gems, but no more than a handful, burst apart here and swarm to their counter. Over when the last
// is in.
Routine FlyGems(vec3 from, Ref<SceneObject> counter, int count);

}  // namespace qv
