#pragma once

#include "platform/object/SceneObject.h"

namespace qv {

// Returns the world-space bounding box of all meshes of an object and its descendants. If they have no
// renderers at all, returns the bounding box of the object's Box component.
Bounds GetBounds(const SceneObject& object);

// Returns the bounding box as if the object were at the origin, without rotation or scale.
Bounds GetLocalBounds(SceneObject& object);

}  // namespace qv
