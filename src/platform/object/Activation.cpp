#include "platform/object/Activation.h"

#include "platform/object/World.h"

namespace qv {

namespace {

// Marks the active part of a tree and lists its components, parent first.
void MarkActive(SceneObject& object, std::vector<Component*>& components, auto setActive) {
  if (!object.IsActiveItself()) return;
  setActive(object);
  for (Component* component : object.Components()) components.push_back(component);
  for (SceneObject* child : object.Children()) MarkActive(*child, components, setActive);
}

}  // namespace

void Activation::Update(SceneObject& object) {
  bool parentActive = object.parent ? object.parent->activeInTree : object.scene && object.scene->isOpen;
  bool should = object.active && parentActive && !object.isEnding && object.life != Life::DEAD;
  if (should == object.activeInTree) return;
  if (should)
    SwitchOn({&object});
  else
    SwitchOff(object, true);
}

void Activation::SwitchOn(const std::vector<SceneObject*>& trees) {
  std::vector<Component*> components;
  for (SceneObject* tree : trees)
    MarkActive(*tree, components, [](SceneObject& object) { object.activeInTree = true; });
  // Any of these hooks may deactivate or destroy what comes after it.
  for (Component* component : components) {
    bool isWanted = component->object->activeInTree && component->life != Life::DEAD;
    if (isWanted && component->stage == Component::Stage::NEW) component->Create();
  }
  for (Component* component : components) {
    if (component->stage == Component::Stage::BEING_CREATED) component->stage = Component::Stage::CREATED;
    component->UpdateWork();
  }
}

void Activation::SwitchOff(SceneObject& tree, bool endRoutines) {
  std::vector<SceneObject*> objects{&tree};
  std::vector<Component*> components;
  for (std::size_t i = 0; i < objects.size(); ++i) {
    // Depth first: the children come right after their parent.
    SceneObject& object = *objects[i];
    std::size_t place = i + 1;
    for (SceneObject* child : object.children)
      if (child->activeInTree) objects.insert(objects.begin() + static_cast<std::ptrdiff_t>(place++), child);
    object.activeInTree = false;
    ++object.timesSwitchedOff;
    components.insert(components.end(), object.components.begin(), object.components.end());
  }
  for (Component* component : components) component->UpdateWork();
  if (!endRoutines) return;
  for (Component* component : components)
    if (!component->object->activeInTree) component->StopRoutines();
}

void Activation::Begin(Component& component) {
  if (!component.object->activeInTree) return;
  component.Create();
  component.stage = Component::Stage::CREATED;
  component.UpdateWork();
}

}  // namespace qv
