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

// Which objects a search looks at. Objects that are about to be destroyed are never found from outside.
enum class Search { ACTIVE, ALL };

// A thing in a scene: a name, a place, components that make it what it is, and further objects below it. The
// same class serves templates, which belong to no scene: they can be read and changed, but none of their
// hooks run.
class SceneObject final : public Entity {
 public:
  explicit SceneObject(std::string name = "Object");
  ~SceneObject() override;

  std::string name;
  std::string tag;
  int layer = 0;                // the render layer, by which cameras choose what they draw
  Pace pace = Pace::INHERITED;  // the clock of everything that moves by itself here and below

  // Its parent's pace unless it has its own; the game's at the top.
  bool FollowsRealTime() const;
  // How much later it is for this object than in the last frame.
  float FrameTime() const;

  Transform& Place() { return place; }
  const Transform& Place() const { return place; }

  // The anchored rectangle of an interface object, or null for any other.
  InterfaceRect* Rect() const { return rect.get(); }
  InterfaceRect& MakeRect();

  // ---- The tree ----

  SceneObject* Parent() const { return parent; }
  SceneObject& Root();

  // Moves the object under another one, or to the top of its scene. It stays where it stands in the world, or
  // keeps its place relative to the new parent.
  void SetParent(SceneObject* newParent, bool keepWorldPlace = true);

  // The objects right below, without those about to be destroyed. Safe to walk while objects are added, and
  // while each is destroyed or taken away in its turn.
  class ChildrenView;
  ChildrenView Children() const;
  int ChildCount() const;
  SceneObject* ChildAt(int index) const;

  // The object below of this name, or at this path such as "Canvas/Title", or null; inactive ones too.
  SceneObject* Child(std::string_view path) const;

  // The place among its brothers, which is also the drawing order of interface objects.
  int SiblingIndex() const;
  void SetSiblingIndex(int index);

  // ---- Being active ----

  // Active itself and all its ancestors too.
  bool IsActive() const { return activeInTree; }
  bool IsActiveItself() const { return active; }
  void SetActive(bool on);
  // Counts up whenever it ceases to be active, for whoever begins anew after that.
  int TimesSwitchedOff() const { return timesSwitchedOff; }

  // ---- Components ----

  template <class T>
  T& Add() {
    return static_cast<T&>(Add(InfoOf<T>()));
  }
  Component& Add(const ClassInfo& info);

  // Adds a component of the same class with the same field values.
  Component& AddCopy(const Component& original);

  // All components on this object; may hold some that are about to be destroyed.
  const std::vector<Component*>& Components() const { return components; }

  // The first component that is a T, subclasses and interfaces included, or null: on this object; on it or
  // below it, parent first, depth first; on it or above it.
  template <class T>
  T* Find() const;
  template <class T>
  T* FindInTree(Search search = Search::ACTIVE) const;
  template <class T>
  T* FindAbove() const;

  // All of them, in the same order.
  template <class T>
  std::vector<T*> FindAll() const;
  template <class T>
  std::vector<T*> FindAllInTree(Search search = Search::ACTIVE) const;

  // ---- Its end ----

  // Destroys the object with everything below it at this frame's destruction point. Until then it works in
  // full.
  void Destroy();
  // Destroys it before this call returns.
  void DestroyNow();
  // Destroys it after seconds of play, whatever becomes of whoever asked.
  void DestroyAfter(float seconds);

  // ---- Where it belongs ----

  bool IsTemplate() const { return scene == nullptr; }
  Scene* GetScene() const { return scene; }
  World& GetWorld() const;
  const char* OwnerName() const override { return name.c_str(); }

  // Calls the described method of this name on every component that has it, and says how many there were.
  int Call(std::string_view method, const CallArgument& argument = {});

  // The tree from here on as text, one object a line with its components: for the log and for tests.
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
  int timesSwitchedOff = 0;
};

// Walks an object's children by their places, so that objects may come and the present one may go meanwhile.
class SceneObject::ChildrenView {
 public:
  explicit ChildrenView(const std::vector<SceneObject*>& all) : all(all) {}

  struct End {};
  class Iterator {
   public:
    explicit Iterator(const std::vector<SceneObject*>& all) : all(all) { SkipDoomed(); }
    SceneObject* operator*() const { return present; }
    Iterator& operator++() {
      // Where the present one has left, its next brother stands now.
      if (place < all.size() && all[place] == present) ++place;
      SkipDoomed();
      return *this;
    }
    bool operator!=(End) const { return place < all.size(); }

   private:
    void SkipDoomed() {
      while (place < all.size() && all[place]->IsDoomed()) ++place;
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
