#include "platform/object/Destruction.h"

#include <algorithm>

#include "platform/object/Activation.h"
#include "platform/object/World.h"

namespace qv {

namespace {

void ListTree(SceneObject& object, std::vector<SceneObject*>& objects, auto children) {
  objects.push_back(&object);
  for (SceneObject* child : children(object)) ListTree(*child, objects, children);
}

bool IsWithin(const SceneObject* object, const SceneObject& tree) {
  while (object && object != &tree) object = object->Parent();
  return object != nullptr;
}

}  // namespace

void Destruction::Request(SceneObject& object) {
  if (object.life != Life::ALIVE || !object.scene) return;
  object.life = Life::DOOMED;
  object.GetWorld().doomed.push_back(Ref<Entity>(object));
}

void Destruction::Request(Component& component) {
  if (component.life != Life::ALIVE || !component.object->scene) return;
  component.life = Life::DOOMED;
  component.GetWorld().doomed.push_back(Ref<Entity>(component));
}

void Destruction::EndAllOf(Component& component) {
  component.StopRoutines();
  component.EndAllOwned();
  MemberWaitList::EndMembersOf(&component, component.info->size);
}

void Destruction::Destroy(SceneObject& object) {
  if (object.isEnding || object.life == Life::DEAD || !object.scene) return;
  object.isEnding = true;
  object.life = Life::DOOMED;
  Scene* scene = object.scene;
  if (object.activeInTree) Activation::SwitchOff(object, false);

  // The hooks may still change the tree, so it is listed anew for each step.
  auto tree = [&object] {
    std::vector<SceneObject*> objects;
    ListTree(object, objects, [](SceneObject& parent) { return std::vector<SceneObject*>(parent.children); });
    return objects;
  };
  for (SceneObject* part : tree()) {
    // Smoke may be taken out by the hook of the tile that it belongs to, and lives on.
    if (!IsWithin(part, object)) continue;
    for (Component* component : std::vector<Component*>(part->components))
      if (component->stage != Component::Stage::NEW && !component->isEnding) {
        component->isEnding = true;
        Contain("WhenDestroyed", [&] { component->WhenDestroyed(); });
      }
    if (!IsWithin(part, object)) Destroy(*part);  // too late for itself
  }
  for (SceneObject* part : tree()) {
    for (Component* component : std::vector<Component*>(part->components)) EndAllOf(*component);
    part->EndAllOwned();
  }
  for (SceneObject* part : tree()) {
    for (Component* component : part->components) MarkDead(*component);
    MarkDead(*part);
  }
  object.LeaveParent();
  scene->remains.push_back(&object);
}

void Destruction::Destroy(Component& component) {
  if (component.isEnding || component.life == Life::DEAD || !component.object->scene) return;
  component.life = Life::DOOMED;
  component.isEnding = true;
  component.UpdateWork();
  if (component.stage != Component::Stage::NEW) Contain("WhenDestroyed", [&] { component.WhenDestroyed(); });
  EndAllOf(component);
  MarkDead(component);
  std::erase(component.object->components, &component);
  component.object->scene->remains.push_back(&component);
}

void Destruction::Run(World& world) {
  for (std::size_t i = 0; i < world.delayedEnds.size();) {
    if (world.delayedEnds[i].due > world.clock.gameTime + 1e-5) {
      ++i;
      continue;
    }
    if (SceneObject* object = world.delayedEnds[i].object.Get()) object->Destroy();
    world.delayedEnds.erase(world.delayedEnds.begin() + static_cast<std::ptrdiff_t>(i));
  }
  for (std::size_t i = 0; i < world.doomed.size(); ++i) {
    Entity* entity = world.doomed[i].Get();
    if (auto* object = dynamic_cast<SceneObject*>(entity))
      Destroy(*object);
    else if (auto* component = dynamic_cast<Component*>(entity))
      Destroy(*component);
  }
  world.doomed.clear();
}

void Destruction::MarkDead(Entity& entity) {
  entity.life = Life::DEAD;
  entity.GetLifeSlot()->alive = false;
}

}  // namespace qv
