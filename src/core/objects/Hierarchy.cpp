/*
 * Searches and edits trees of scene objects. Collecting descendants and setting layers both rest
 * on the walk in DoRecursively, and the tag search filters the collected list. Attaching goes
 * through SetParentOf, after which the callers set the scale and, in PositionOnParent, the layer.
 */
#include "core/objects/Hierarchy.h"

#include "platform/draw/Layers.h"
#include "platform/object/World.h"

namespace qv {

std::vector<SceneObject*> GetChildrenOf(const SceneObject& object) {
  std::vector<SceneObject*> children;
  for (SceneObject* child : object.Children()) children.push_back(child);
  return children;
}

std::vector<SceneObject*> GetAllDescendantsOf(const SceneObject& object) {
  std::vector<SceneObject*> all;
  // Starts at the children because DoRecursively also visits the object it is given.
  for (SceneObject* child : object.Children())
    DoRecursively(*child, [&](SceneObject& each) { all.push_back(&each); });
  return all;
}

std::vector<SceneObject*> GetChildrenWithTag(const SceneObject& object, std::string_view tag) {
  std::vector<SceneObject*> tagged = GetAllDescendantsOf(object);
  std::erase_if(tagged, [&](SceneObject* each) { return each->tag != tag; });
  return tagged;
}

SceneObject* FindInHierarchy(SceneObject& object, std::string_view name) {
  if (object.name == name) return &object;
  // Searches depth first: with children A and B, a match anywhere below A is returned before B
  // itself is checked.
  for (SceneObject* child : object.Children())
    if (SceneObject* found = FindInHierarchy(*child, name)) return found;
  return nullptr;
}

void DoRecursively(SceneObject& object, const std::function<void(SceneObject&)>& action) {
  // Runs before the children are listed, so children that the action adds are visited too.
  action(object);
  for (SceneObject* child : object.Children()) DoRecursively(*child, action);
}

void SetLayerRecursively(SceneObject& object, int layer) {
  DoRecursively(object, [layer](SceneObject& each) { each.layer = layer; });
}

void SetLayerRecursively(SceneObject& object, std::string_view layer) {
  int number = LayerNames::Render().Number(layer);
  if (number < 0) return LogError("Unknown render layer \"{}\"", layer);
  SetLayerRecursively(object, number);
}

void PositionOnParent(SceneObject& object, SceneObject& parent) {
  SetParentOf(object, parent);
  object.Place().SetLocalScale(vec3(1));
  SetLayerRecursively(object, parent.layer);
}

void SetParentOf(SceneObject& child, SceneObject& newParent) {
  // The local values below are relative to the parent, so the parent has to be set first.
  child.SetParent(&newParent);
  child.Place().SetLocalPosition(vec3(0));
  child.Place().SetLocalRotation({1, 0, 0, 0});
}

void QuitParentOf(SceneObject& child) { child.SetParent(nullptr); }

SceneObject& SetAsChild(const SceneObject& newChild, SceneObject& parent, const std::string& newName) {
  SceneObject& child = parent.GetWorld().Instantiate(newChild);
  if (!newName.empty()) child.name = newName;
  SetParentOf(child, parent);
  // The parent's scale also applies to its children, so under a top-level parent with scale 2 the
  // copy ends up at 4 in the world.
  child.Place().SetLocalScale(parent.Place().LocalScale());
  return child;
}

}  // namespace qv
