#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "platform/describe/TypeName.h"
#include "platform/object/Component.h"

namespace qv {

// Looks through the objects below another one, and moves them about.

// The object's own component, which it ought to have: the log says so if it has not.
template <class T>
T* GetSafeComponent(const SceneObject& object) {
  T* found = object.Find<T>();
  if (!found) LogError("Expected to find component of type " + TypeName(typeid(T)) + " but found none");
  return found;
}

// ---- Searches below an object, which itself is never found; inactive objects count too ----

// The objects right below, in their order.
std::vector<SceneObject*> GetChildrenOf(const SceneObject& object);
// All objects below, each before those below it.
std::vector<SceneObject*> GetAllDescendantsOf(const SceneObject& object);
// Those of them with this tag.
std::vector<SceneObject*> GetChildrenWithTag(const SceneObject& object, std::string_view tag);

// The components right below, one from each object that has one.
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

// The components anywhere below.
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

// The object itself, or the first below it, that has this name; or null.
SceneObject* FindInHierarchy(SceneObject& object, std::string_view name);

// Calls the action for the object and for everything below it.
void DoRecursively(SceneObject& object, const std::function<void(SceneObject&)>& action);

// ---- Changes ----

// Puts the object and everything below it onto a render layer, known by its number or its name.
void SetLayerRecursively(SceneObject& object, int layer);
void SetLayerRecursively(SceneObject& object, std::string_view layer);

// Hangs the object below a parent, at the parent's own place and on its layer.
void PositionOnParent(SceneObject& object, SceneObject& parent);
// The same, but it keeps its size and layer.
void SetParentOf(SceneObject& child, SceneObject& newParent);
// Takes the object out of its parent; it stays where it is.
void QuitParentOf(SceneObject& child);
// Hangs a copy of a template below a parent, as large in it as the parent itself in its own.
SceneObject& SetAsChild(const SceneObject& newChild, SceneObject& parent, const std::string& newName = "");

}  // namespace qv
