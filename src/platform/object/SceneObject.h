#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Clock.h"
#include "platform/describe/ClassInfo.h"
#include "platform/object/Entity.h"
#include "platform/object/Transform.h"

namespace qv {

class InterfaceRect;
class Scene;
class World;

// Which objects a search includes. Objects that are about to be destroyed are always skipped.
enum class Search { ACTIVE, ALL };

// A node in a scene: a name, a position, components that define what it does, and child objects. Templates
// are SceneObjects, too. They belong to no scene: they can be read and changed, but none of their hooks run.
class SceneObject final : public Entity {
 public:
  explicit SceneObject(std::string name = "Object");
  ~SceneObject() override;

  std::string name;
  std::string tag;
  int layer = 0;                // the render layer; each camera chooses the layers that it draws
  Pace pace = Pace::INHERITED;  // the clock for all animations of this object and its descendants

  // Whether the object follows real time instead of game time. Objects whose pace is INHERITED use their
  // parent's, and the default is game time.
  bool FollowsRealTime() const;
  // Seconds since the last frame, by the clock that this object follows.
  float FrameTime() const;

  Transform& Place() { return place; }
  const Transform& Place() const { return place; }

  // The anchored rectangle of an interface object, or null for other objects.
  InterfaceRect* Rect() const { return rect.get(); }
  InterfaceRect& MakeRect();

  // ---- The tree ----

  SceneObject* Parent() const { return parent; }
  SceneObject& Root();

  // Makes the object a child of another one, or a root object of its scene if there is no new parent. Keeps
  // either its position, rotation and scale in the world, or those relative to the parent.
  void SetParent(SceneObject* newParent, bool keepWorldPlace = true);

  // The direct children, except for those about to be destroyed. While iterating over them, it is safe to add
  // objects, and to destroy or move the current one.
  class ChildrenView;
  ChildrenView Children() const;
  int ChildCount() const;
  SceneObject* ChildAt(int index) const;

  // Returns the child with this name, or the descendant at a path such as "Canvas/Title", or null. Finds
  // inactive objects, too.
  SceneObject* Child(std::string_view path) const;

  // The index among its siblings, which is also the drawing order of interface objects.
  int SiblingIndex() const;
  void SetSiblingIndex(int index);

  // ---- Activation ----

  // Whether the object and all its ancestors are active.
  bool IsActive() const { return activeInTree; }
  bool IsActiveItself() const { return active; }
  void SetActive(bool on);
  // How often the object has been deactivated. Components compare this with an earlier value to find out
  // whether they have to start again.
  int DeactivationCount() const { return deactivationCount; }

  // ---- Components ----

  template <class T>
  T& Add() {
    return static_cast<T&>(Add(InfoOf<T>()));
  }
  Component& Add(const ClassInfo& info);

  // Adds a component of the same class with the same field values.
  Component& AddCopy(const Component& original);

  // All components on this object, including those about to be destroyed.
  const std::vector<Component*>& Components() const { return components; }

  // Returns the first component of type T, which may be a base class or an interface, or null. Find searches
  // only this object, FindInTree also its descendants (parents first, depth first), and FindInParents also
  // its ancestors.
  template <class T>
  T* Find() const;
  template <class T>
  T* FindInTree(Search search = Search::ACTIVE) const;
  template <class T>
  T* FindInParents() const;

  // Returns all matching components, in the same order.
  template <class T>
  std::vector<T*> FindAll() const;
  template <class T>
  std::vector<T*> FindAllInTree(Search search = Search::ACTIVE) const;

  // ---- Destruction ----

  // Destroys the object and its descendants at the next destruction point (see Destruction). Until then they
  // work normally.
  void Destroy();
  // Destroys the object before this call returns.
  void DestroyNow();
  // Destroys the object after this many seconds of game time, even if the caller no longer exists by then.
  void DestroyAfter(float seconds);

  // ---- Scene and world ----

  bool IsTemplate() const { return scene == nullptr; }
  Scene* GetScene() const { return scene; }
  World& GetWorld() const;
  const char* OwnerName() const override { return name.c_str(); }

  // Calls the method with this name on every component whose class describes one. Returns the number of
  // calls.
  int Call(std::string_view method, const CallArgument& argument = {});

  // Describes the object and its descendants as text for the log and for tests, with one line for each object
  // and its components.
  std::string Describe(int indent = 0) const;

 private:
  friend class Activation;
  friend class Component;
  friend class Copying;
  friend class Destruction;
  friend class Scene;
  friend class Transform;
  friend class World;

  Component& Attach(const ClassInfo& info);
  void LeaveParent();
  void EnterScene(Scene* newScene);
  template <class T>
  void Collect(std::vector<T*>& found, Search search) const;

  Transform place;
  std::unique_ptr<InterfaceRect> rect;
  Scene* scene = nullptr;
  SceneObject* parent = nullptr;
  std::vector<SceneObject*> children;
  std::vector<Component*> components;
  bool active = true;
  bool activeInTree = false;
  int deactivationCount = 0;
};

// Iterates over an object's children by index, so that objects can be added and the current one removed
// during the iteration.
class SceneObject::ChildrenView {
 public:
  explicit ChildrenView(const std::vector<SceneObject*>& all) : all(all) {}

  struct End {};
  class Iterator {
   public:
    explicit Iterator(const std::vector<SceneObject*>& all) : all(all) { SkipMarked(); }
    SceneObject* operator*() const { return present; }
    Iterator& operator++() {
      // If the current child has been removed, its next sibling is now at this index.
      if (place < all.size() && all[place] == present) ++place;
      SkipMarked();
      return *this;
    }
    bool operator!=(End) const { return place < all.size(); }

   private:
    void SkipMarked() {
      while (place < all.size() && all[place]->IsMarkedForDestruction()) ++place;
      if (place < all.size()) present = all[place];
    }
    const std::vector<SceneObject*>& all;
    std::size_t place = 0;
    SceneObject* present = nullptr;
  };

  Iterator begin() const { return Iterator(all); }
  End end() const { return {}; }

 private:
  const std::vector<SceneObject*>& all;
};

inline SceneObject::ChildrenView SceneObject::Children() const { return ChildrenView(children); }

}  // namespace qv

#include "platform/object/Component.h"
