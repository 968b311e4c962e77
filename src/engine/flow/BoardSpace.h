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

// Shows a copy of a short-lived effect here, among the level's effects. Nothing happens without a template.
void ShowOnBoard(const Ref<SceneObject>& effect, vec3 place, float seconds = 2);

}  // namespace qv
