#pragma once

#include "platform/object/SceneObject.h"

namespace qv {

// The box in the world around all meshes of an object and of what is below it. Without any renderer it is
// that of the object's own body.
Bounds GetBounds(const SceneObject& object);

// The same as if the object stood by itself, upright and in its own size.
Bounds GetLocalBounds(SceneObject& object);

}  // namespace qv
