#pragma once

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
  // Ends what the component owns, and the waits for its events.
  static void EndAllOf(Component& component);
  static void MarkDead(Entity& entity);
};

}  // namespace qv
