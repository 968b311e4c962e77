#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/object/SceneObject.h"

namespace qv {

// A set of object trees that are loaded and unloaded together. The memory of objects that are destroyed in a
// scene is only freed when the scene is closed.
class Scene {
 public:
  Scene(World& world, std::string name) : name(std::move(name)), world(world) {}
  Scene(const Scene&) = delete;
  Scene& operator=(const Scene&) = delete;
  ~Scene();

  const std::string name;

  World& GetWorld() const { return world; }

  // The root objects, except for those about to be destroyed.
  SceneObject::ChildrenView Roots() const { return SceneObject::ChildrenView(roots); }

  // Adds a tree that was built outside any scene. Its components are activated together with the scene's.
  void Adopt(std::unique_ptr<SceneObject> tree);

  // Lists all objects as indented text.
  std::string Describe() const;

 private:
  friend class Activation;
  friend class Destruction;
  friend class SceneObject;
  friend class World;

  World& world;
  // True from the end of loading until the scene is closed. Its objects can only be active during this time.
  bool isOpen = false;
  bool isClosing = false;
  std::vector<SceneObject*> roots;
  std::vector<Entity*> remains;
};

}  // namespace qv
