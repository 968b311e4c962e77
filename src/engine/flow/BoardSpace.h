#pragma once

#include "platform/object/Component.h"

namespace qv {

// Places in the space in which the board lies.

// The way across so many rows down and columns to the right.
vec3 CellsAcross(float rows, float columns);

// The place in the board's plane that is seen right behind a part of the interface.
vec3 OnBoardBehind(const SceneObject& interfaceObject);

// In an upright window the goals stand above the board, the characters and their counters below.
enum class AroundBoard { GOALS, CHARACTERS };

// How long something flies at this speed between a place on the board and what stands around it. That follows
// the window's shape, but the board waits for the flight, and a game must go the same way in every window. So
// it lasts as long as in an upright one.
float SecondsOfFlight(vec3 placeOnBoard, float speed, AroundBoard farEnd = AroundBoard::CHARACTERS);

// ---- A level's effects ----

// Where they lie; null, which is the top of the scene, when nobody plays.
SceneObject* EffectsPool();
// A copy of a template among them.
SceneObject& SpawnAmongEffects(const SceneObject& model, vec3 place);
// The same for one that has played out after so many seconds; null without a template.
SceneObject* ShowOnBoard(const Ref<SceneObject>& model, vec3 place, float seconds = 5);

}  // namespace qv
