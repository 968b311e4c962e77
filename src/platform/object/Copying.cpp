/*
 * Copies a tree in three passes over the original. CopyObjects builds the new objects and
 * components and leaves a `twin` pointer to the copy in each original. CopyAllFields then fills in
 * the component fields, and by that time a twin exists for every part that was copied, whatever
 * the order of the references. ForgetTwins finally clears the pointers, which are state in the
 * originals and must not outlast the copying.
 */
#include "platform/object/Copying.h"

#include "platform/interface/InterfaceRect.h"

namespace qv {

SceneObject* Copying::CopyObjects(const SceneObject& original) {
  auto* copy = new SceneObject(original.name);
  original.twin = copy;
  copy->tag = original.tag;
  copy->layer = original.layer;
  copy->pace = original.pace;
  copy->active = original.active;
  copy->place.CopyFrom(original.place);
  if (original.rect) copy->MakeRect().CopyFrom(*original.rect);
  copy->components.reserve(original.components.size());
  for (const Component* component : original.components) {
    // A component skipped here has no twin, so CopyAllFields passes over it as well.
    if (component->IsMarkedForDestruction()) continue;
    Component& twin = copy->Attach(component->Info());
    twin.SetEnabled(component->IsEnabled());
    component->twin = &twin;
  }
  copy->children.reserve(original.children.size());
  for (const SceneObject* child : original.Children()) {
    SceneObject* below = CopyObjects(*child);
    below->parent = copy;
    copy->children.push_back(below);
  }
  return copy;
}

void Copying::CopyAllFields(const SceneObject& original) {
  for (const Component* component : original.components)
    if (component->twin) component->Info().CopyFields(component->twin, component, Copying());
  for (const SceneObject* child : original.Children()) CopyAllFields(*child);
}

void Copying::ForgetTwins(const SceneObject& original) {
  original.twin = nullptr;
  for (const Component* component : original.components) component->twin = nullptr;
  for (const SceneObject* child : original.Children()) ForgetTwins(*child);
}

SceneObject* Copying::CopyTree(const SceneObject& original) {
  SceneObject* copy = CopyObjects(original);
  CopyAllFields(original);
  ForgetTwins(original);
  return copy;
}

Component* Copying::CopyAlongWith(const Component& original, SceneObject*& tree) {
  tree = CopyObjects(original.Object());
  CopyAllFields(original.Object());
  // Must be read before ForgetTwins clears it. It is null if the original was marked for
  // destruction.
  auto* twin = static_cast<Component*>(original.twin);
  ForgetTwins(original.Object());
  return twin;
}

void Copying::CopyComponent(const Component& from, Component& to) {
  from.Info().CopyFields(&to, &from, Copying());
}

}  // namespace qv
