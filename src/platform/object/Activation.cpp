/*
 * Switches whole trees of objects on and off. Each change first sets the flags of the tree and
 * collects its components in a list, and only then calls hooks, so these see the final state of
 * the tree and can't disturb the walk through it.
 */
#include "platform/object/Activation.h"

#include "platform/object/World.h"

namespace qv {

void Activation::Update(SceneObject& object) {
  // An object without a parent depends on its scene being open.
  bool parentActive = object.parent ? object.parent->activeInTree : object.scene && object.scene->isOpen;
  bool should = object.active && parentActive && !object.isEnding && object.life != Life::DEAD;
  if (should == object.activeInTree) return;
  if (should)
    SwitchOn({&object});
  else
    SwitchOff(object, true);
}

void Activation::MarkActive(SceneObject& object, std::vector<Component*>& components) {
  // An inactive object keeps its whole subtree off, even children whose own flag is set.
  if (!object.active) return;
  object.activeInTree = true;
  components.insert(components.end(), object.components.begin(), object.components.end());
  for (SceneObject* child : object.Children()) MarkActive(*child, components);
}

void Activation::MarkInactive(SceneObject& object, std::vector<Component*>& components) {
  if (!object.activeInTree) return;
  object.activeInTree = false;
  ++object.deactivationCount;
  components.insert(components.end(), object.components.begin(), object.components.end());
  for (SceneObject* child : object.children) MarkInactive(*child, components);
}

void Activation::SwitchOn(const std::vector<SceneObject*>& trees) {
  std::vector<Component*> components;
  for (SceneObject* tree : trees) MarkActive(*tree, components);
  // Each hook may deactivate or destroy components further down the list, so check their state before each
  // call.
  for (Component* component : components) {
    bool isWanted = component->object->activeInTree && component->life != Life::DEAD;
    if (isWanted && component->stage == Component::Stage::NEW) component->Create();
  }
  for (Component* component : components) {
    // Components that the first loop skipped are still NEW, so UpdateActivation won't enable them.
    if (component->stage == Component::Stage::BEING_CREATED) component->stage = Component::Stage::CREATED;
    component->UpdateActivation();
  }
}

void Activation::SwitchOff(SceneObject& tree, bool endRoutines) {
  std::vector<Component*> components;
  MarkInactive(tree, components);
  for (Component* component : components) component->UpdateActivation();
  if (!endRoutines) return;
  // A WhenDisabled hook may have activated part of the tree again, whose routines then go on.
  for (Component* component : components)
    if (!component->object->activeInTree) component->StopRoutines();
}

void Activation::Begin(Component& component) {
  // The component stays NEW here, and SwitchOn creates it once the object becomes active.
  if (!component.object->activeInTree) return;
  component.Create();
  component.stage = Component::Stage::CREATED;
  component.UpdateActivation();
}

}  // namespace qv
