#pragma once

#include <vector>

namespace qv {

class Component;
class SceneObject;

// Brings trees of objects to life and to rest: decides who is active and runs the hooks that follow from it.
class Activation {
 public:
  // Brings the object and everything below it in line with its own flag and its parent's state.
  static void Update(SceneObject& object);

  // Activates several trees as one: all WhenCreated come before the first WhenEnabled.
  static void SwitchOn(const std::vector<SceneObject*>& trees);

  // Runs WhenDisabled throughout. Routines end too, unless the tree is being destroyed, which ends them
  // later.
  static void SwitchOff(SceneObject& tree, bool endRoutines);

  // Brings a component to life that was just added to an object.
  static void Begin(Component& component);

 private:
  // Each marks its part of a tree and lists the components there, parent first. What is about to be destroyed
  // is still switched off, but no longer on.
  static void MarkActive(SceneObject& object, std::vector<Component*>& components);
  static void MarkInactive(SceneObject& object, std::vector<Component*>& components);
};

}  // namespace qv
