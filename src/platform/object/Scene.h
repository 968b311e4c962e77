#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/object/SceneObject.h"

namespace qv {

// A place of the game: the trees of objects that are loaded and unloaded together. It also keeps the remains
// of what was destroyed in it until it is closed.
class Scene {
 public:
  Scene(World& world, std::string name) : name(std::move(name)), world(world) {}
  Scene(const Scene&) = delete;
  Scene& operator=(const Scene&) = delete;
  ~Scene();

  const std::string name;

  World& GetWorld() const { return world; }

  // The objects at the top, without those about to be destroyed.
  SceneObject::ChildrenView Roots() const { return SceneObject::ChildrenView(roots); }

  // Takes in a tree that was put together outside of any scene. Its components come to life with the scene's.
  void Adopt(std::unique_ptr<SceneObject> tree);

  // The tree of all objects as text.
  std::string Describe() const;

 private:
  friend class Activation;
  friend class Destruction;
  friend class SceneObject;
  friend class World;

  World& world;
  bool isOpen = false;  // what stands in it is alive: from the end of loading until it is closed
  bool isClosing = false;
  std::vector<SceneObject*> roots;
  std::vector<Entity*> remains;
};

}  // namespace qv
