#pragma once

#include "platform/object/Component.h"

namespace qv {

// Positions and effects in the board's space.

// Returns the offset of this many rows down and columns to the right.
vec3 CellOffset(float rows, float columns);

// Returns the point in the board's plane that appears directly behind a UI element.
vec3 ProjectOntoBoard(const SceneObject& interfaceObject);

// Elements around the board in a portrait window: the goals are above it, the characters and their counters
// below.
enum class AroundBoard { GOALS, CHARACTERS };

// Returns the duration in seconds of a flight at this speed, between a place on the board and something
// around it. Always assumes a portrait window: the real distance depends on the shape of the window, but the
// board waits for the flight, and a game must run identically in every window.
float SecondsOfFlight(vec3 placeOnBoard, float speed, AroundBoard farEnd = AroundBoard::CHARACTERS);

// ---- Effects ----

// Returns the parent of a level's effects. If no level is being played, returns null, and effects are created
// at the root of the scene.
SceneObject* EffectsPool();
// Instantiates a template below EffectsPool.
SceneObject& SpawnAmongEffects(const SceneObject& model, vec3 place);
// Like SpawnAmongEffects, but destroys the effect after this many seconds. Returns null if there is no
// template.
SceneObject* ShowOnBoard(const Ref<SceneObject>& model, vec3 place, float seconds = 5);

}  // namespace qv
