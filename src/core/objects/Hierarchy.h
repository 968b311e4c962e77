#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "platform/describe/TypeName.h"
#include "platform/object/Component.h"

namespace qv {

// Functions to search and change the hierarchy below an object.

// Returns the object's component of this class. Logs an error if it is missing.
template <class T>
T* GetSafeComponent(const SceneObject& object) {
  T* found = object.Find<T>();
  if (!found) LogError("Expected to find component of type " + TypeName(typeid(T)) + " but found none");
  return found;
}

// ---- Search functions, which include inactive objects ----

// Returns the direct children in order.
std::vector<SceneObject*> GetChildrenOf(const SceneObject& object);
// Returns all descendants in depth-first order, parents before their children.
std::vector<SceneObject*> GetAllDescendantsOf(const SceneObject& object);
// Returns the descendants with this tag.
std::vector<SceneObject*> GetChildrenWithTag(const SceneObject& object, std::string_view tag);

// Returns the first component of this class on each direct child that has one.
template <class T>
std::vector<T*> GetComponentsInChildrenButNotParent(const SceneObject& object) {
  std::vector<T*> found;
  for (SceneObject* child : object.Children())
    if (T* component = child->Find<T>()) found.push_back(component);
  return found;
}
template <class T>
T* GetComponentInChildrenButNotParent(const SceneObject& object) {
  auto found = GetComponentsInChildrenButNotParent<T>(object);
  if (found.empty()) LogError("Child not found");
  return found.empty() ? nullptr : found.front();
}

// Returns all components of this class on the descendants, but not on the object itself.
template <class T>
std::vector<T*> GetComponentsInChildrenInactive(const SceneObject& parent) {
  std::vector<T*> found;
  for (SceneObject* child : parent.Children())
    for (T* component : child->FindAllInTree<T>(Search::ALL)) found.push_back(component);
  return found;
}
template <class T>
T* GetComponentInChildrenInactive(const SceneObject& parent) {
  for (SceneObject* child : parent.Children())
    if (T* component = child->FindInTree<T>(Search::ALL)) return component;
  return nullptr;
}

// Returns the object itself or its first descendant with this name, or null if there is none.
SceneObject* FindInHierarchy(SceneObject& object, std::string_view name);

// Calls the action for the object and all its descendants.
void DoRecursively(SceneObject& object, const std::function<void(SceneObject&)>& action);

// ---- Changes to the hierarchy ----

// Moves the object and all its descendants to a render layer, given by number or name.
void SetLayerRecursively(SceneObject& object, int layer);
void SetLayerRecursively(SceneObject& object, std::string_view layer);

// Attaches the object to a parent, resets its local transform and moves it to the parent's render layer.
void PositionOnParent(SceneObject& object, SceneObject& parent);
// Attaches the object to a parent and resets its local position and rotation, but keeps its scale and layer.
void SetParentOf(SceneObject& child, SceneObject& newParent);
// Detaches the object from its parent without changing its world position.
void QuitParentOf(SceneObject& child);
// Attaches a copy of an object to a parent and gives it the same local scale as the parent.
SceneObject& SetAsChild(const SceneObject& newChild, SceneObject& parent, const std::string& newName = "");

}  // namespace qv
