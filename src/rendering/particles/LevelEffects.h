#pragma once

#include "platform/base/Math.h"

namespace qv {

class SceneObject;

// Long enough for the last spark of any burst.
inline constexpr float EFFECT_SECONDS = 3;

// Where a level's short-lived effects lie; null, which is the top of the scene, when nobody plays.
SceneObject* EffectsRoot();

// An active copy of the template among them, at this place in the world.
SceneObject& PlaceEffect(const SceneObject& model, vec3 place);

}  // namespace qv
