#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "platform/base/Math.h"

// How a recorded player finds things on the screen.

namespace qv {

class Button;
class SceneObject;
class World;

// The active objects that have this name or show this text, capitals or not. "Pause/Close" is a "Close"
// anywhere below a "Pause".
std::vector<SceneObject*> ObjectsCalled(const World& world, std::string_view name);

struct PressSpot {
  vec2 pixel;
  Button* button = nullptr;  // null for whatever else hears fingers, such as a box in the scene
};

// Where a finger would reach something of this name now; nothing while it is covered, locked or off the
// screen.
std::optional<PressSpot> WhereToPress(World& world, std::string_view name);
std::optional<PressSpot> WhereToPress(World& world, const SceneObject& object);

}  // namespace qv
