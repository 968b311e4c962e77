#pragma once

#include <vector>

#include "platform/object/Entity.h"

namespace qv {

class Component;
class SceneObject;
class World;

// Ends objects and components: at the frame's destruction point, or at once.
class Destruction {
 public:
  static void Request(SceneObject& object);
  static void Request(Component& component);

  // Runs the last hooks now. The memory stays until the scene is closed, so whoever is on the stack can
  // finish.
  static void Destroy(SceneObject& object);
  static void Destroy(Component& component);

  // The destruction point: serves all requests, also those made meanwhile.
  static void Run(World& world);

 private:
  static std::vector<SceneObject*> Tree(SceneObject& top);
  static void AddTree(SceneObject& top, std::vector<SceneObject*>& objects);
  // From here on nothing moves the object or makes it active again.
  static void BeginToEnd(SceneObject& object);
  static void Finish(SceneObject& top);
  // Each says whether any component's turn had not come yet.
  static bool RunLastHooks(SceneObject& top);
  static bool RunLastHooks(Component& component);
  // Ends what the component owns, and the waits for its events.
  static void EndAllOf(Component& component);
  static void MarkDead(Entity& entity);
};

}  // namespace qv
