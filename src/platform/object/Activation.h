#pragma once

#include <vector>

namespace qv {

class Component;
class SceneObject;

// Activates and deactivates trees of objects, and calls the corresponding hooks.
class Activation {
 public:
  // Updates an object and its descendants after its own active flag or its parent's state has changed.
  static void Update(SceneObject& object);

  // Activates several trees together: every WhenCreated runs before the first WhenEnabled.
  static void SwitchOn(const std::vector<SceneObject*>& trees);

  // Calls WhenDisabled in the whole tree, and ends its routines if endRoutines is true. While a tree is being
  // destroyed, its routines end later instead.
  static void SwitchOff(SceneObject& tree, bool endRoutines);

  // Activates a component that was just added to an object.
  static void Begin(Component& component);

 private:
  // Set the active state of a tree and list its components, parents first. Objects that are about to be
  // destroyed can still be deactivated, but no longer activated.
  static void MarkActive(SceneObject& object, std::vector<Component*>& components);
  static void MarkInactive(SceneObject& object, std::vector<Component*>& components);
};

}  // namespace qv
