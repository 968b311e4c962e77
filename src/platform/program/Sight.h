#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "platform/base/Math.h"

// Finds things on the screen for scripted players.

namespace qv {

class Button;
class SceneObject;
class World;

// Returns the active objects that have this name or show this text, ignoring the text's case. "Pause/Close"
// matches a "Close" anywhere below a "Pause".
std::vector<SceneObject*> FindByNameOrText(const World& world, std::string_view name);

struct PressSpot {
  vec2 pixel;
  Button* button = nullptr;  // null if something else receives the touch, such as a box in the scene
};

// Returns where a touch would currently reach something with this name. Returns nothing while it is covered,
// locked or off the screen.
std::optional<PressSpot> WhereToPress(World& world, std::string_view name);
std::optional<PressSpot> WhereToPress(World& world, const SceneObject& object);

}  // namespace qv
