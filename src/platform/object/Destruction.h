#pragma once

#include <vector>

#include "platform/object/Entity.h"

namespace qv {

class Component;
class SceneObject;
class World;

// Destroys objects and components, either immediately or at the next destruction point. Each frame has two of
// these: after EachLateFrame and after drawing.
class Destruction {
 public:
  static void Request(SceneObject& object);
  static void Request(Component& component);

  // Calls the last hooks now: WhenDisabled and WhenDestroyed. The memory is only freed when the scene is
  // closed, so that functions which are still running on the object can finish.
  static void Destroy(SceneObject& object);
  static void Destroy(Component& component);

  // Called at each destruction point. Handles all requests, including those made while it runs.
  static void Run(World& world);

 private:
  static std::vector<SceneObject*> Tree(SceneObject& top);
  static void AddTree(SceneObject& top, std::vector<SceneObject*>& objects);
  // Marks the object as ending. After that, it can no longer be moved in the tree or activated.
  static void BeginToEnd(SceneObject& object);
  static void Finish(SceneObject& top);
  // Calls the last hooks that haven't been called yet. Returns whether there were any.
  static bool RunLastHooks(SceneObject& top);
  static bool RunLastHooks(Component& component);
  // Ends everything that the component owns, and all waits for its events.
  static void EndAllOf(Component& component);
  static void MarkDead(Entity& entity);
};

}  // namespace qv
