/*
 * Ends objects and components in stages. A request only marks the entity as DYING and queues it;
 * Run, or a direct call of Destroy, does the work. For an object, that means switching off its
 * tree, calling the last hooks, ending what the parts own, marking them DEAD and moving the top to
 * the scene's `remains`. `isEnding` keeps the last hooks from running twice, while `life` tells
 * references and searches what still exists.
 */
#include "platform/object/Destruction.h"

#include <algorithm>

#include "platform/object/Activation.h"
#include "platform/object/World.h"

namespace qv {

namespace {

bool IsWithin(const SceneObject* object, const SceneObject& tree) {
  while (object && object != &tree) object = object->Parent();
  return object != nullptr;
}

}  // namespace

void Destruction::Request(SceneObject& object) {
  // After the first request the entity is DYING, so it isn't queued twice. Templates have no scene
  // and are ignored.
  if (object.life != Life::ALIVE || !object.scene) return;
  object.life = Life::DYING;
  object.GetWorld().toDestroy.push_back(Ref<Entity>(object));
}

void Destruction::Request(Component& component) {
  if (component.life != Life::ALIVE || !component.object->scene) return;
  component.life = Life::DYING;
  component.GetWorld().toDestroy.push_back(Ref<Entity>(component));
}

void Destruction::EndAllOf(Component& component) {
  component.StopRoutines();
  component.EndAllOwned();
  MemberWaitList::EndMembersOf(&component, component.info->size);
}

// Lists all objects of a tree. Hooks may change the tree, so each step lists it again.
std::vector<SceneObject*> Destruction::Tree(SceneObject& top) {
  std::vector<SceneObject*> objects;
  AddTree(top, objects);
  return objects;
}

// Parents come before their children. Going through `children` instead of Children() includes
// those already marked for destruction.
void Destruction::AddTree(SceneObject& top, std::vector<SceneObject*>& objects) {
  objects.push_back(&top);
  for (SceneObject* child : top.children) AddTree(*child, objects);
}

void Destruction::Destroy(SceneObject& object) {
  // DYING is let through, because a requested object is in that state when Run reaches it.
  // `isEnding` stops a hook from destroying its own object again.
  if (object.isEnding || object.life == Life::DEAD || !object.scene) return;
  BeginToEnd(object);
  if (object.activeInTree) Activation::SwitchOff(object, false);
  Finish(object);
}

void Destruction::BeginToEnd(SceneObject& object) {
  object.isEnding = true;
  if (object.life == Life::ALIVE) object.life = Life::DYING;
}

void Destruction::Finish(SceneObject& top) {
  // If a hook adds objects to the tree, their last hooks are called in another round.
  while (RunLastHooks(top)) {
  }
  for (SceneObject* part : Tree(top)) {
    for (Component* component : std::vector<Component*>(part->components)) EndAllOf(*component);
    part->EndAllOwned();
  }
  // A separate pass, so that references between parts of the tree still work while everything is
  // being ended.
  for (SceneObject* part : Tree(top)) {
    for (Component* component : part->components) MarkDead(*component);
    MarkDead(*part);
  }
  // Only the top is moved. Its descendants stay attached and are freed by its destructor.
  top.LeaveParent();
  top.scene->remains.push_back(&top);
}

bool Destruction::RunLastHooks(SceneObject& top) {
  // The tree may be only partly deactivated, so bring every component up to date first.
  for (SceneObject* part : Tree(top))
    for (Component* component : std::vector<Component*>(part->components)) component->UpdateActivation();

  bool hasRun = false;
  for (SceneObject* part : Tree(top)) {
    // A hook may have moved objects out of the tree to keep them, such as the smoke of a destroyed tile. Skip
    // these objects.
    if (!IsWithin(part, top)) continue;
    BeginToEnd(*part);
    // `|=` doesn't short-circuit, so the remaining components are still called after the first one
    // has returned true.
    for (Component* component : std::vector<Component*>(part->components)) hasRun |= RunLastHooks(*component);
  }
  return hasRun;
}

bool Destruction::RunLastHooks(Component& component) {
  if (component.isEnding) return false;
  // Set before the hooks are called, so that a nested Destroy of this component returns at once.
  component.isEnding = true;
  component.UpdateActivation();
  if (component.stage != Component::Stage::NEW)
    CatchAndLog("WhenDestroyed", [&] { component.WhenDestroyed(); });
  return true;
}

void Destruction::Destroy(Component& component) {
  if (component.isEnding || component.life == Life::DEAD || !component.object->scene) return;
  component.life = Life::DYING;
  RunLastHooks(component);
  EndAllOf(component);
  MarkDead(component);
  // Once in `remains`, the component must not stay in this list, or ~SceneObject would delete it a
  // second time.
  std::erase(component.object->components, &component);
  component.object->scene->remains.push_back(&component);
}

void Destruction::Run(World& world) {
  for (std::size_t i = 0; i < world.delayedEnds.size();) {
    if (world.delayedEnds[i].due > world.clock.gameTime + 1e-5) {
      ++i;
      continue;
    }
    // This only adds a request, which the loop below handles in the same run. The erased entry's
    // successor moves to index i, so i stays the same.
    if (SceneObject* object = world.delayedEnds[i].object.Get()) object->Destroy();
    world.delayedEnds.erase(world.delayedEnds.begin() + static_cast<std::ptrdiff_t>(i));
  }
  // The size is read again in each step, because hooks may add requests. Get returns null for an
  // entity that has died since its request; both casts then fail and it is skipped.
  for (std::size_t i = 0; i < world.toDestroy.size(); ++i) {
    Entity* entity = world.toDestroy[i].Get();
    if (auto* object = dynamic_cast<SceneObject*>(entity))
      Destroy(*object);
    else if (auto* component = dynamic_cast<Component*>(entity))
      Destroy(*component);
  }
  world.toDestroy.clear();
}

void Destruction::MarkDead(Entity& entity) {
  entity.life = Life::DEAD;
  // The generation stays the same until the memory is freed, so Ref::Get returns null from now on
  // but GetEvenIfDestroyed still finds the entity.
  entity.GetLifeSlot()->alive = false;
}

}  // namespace qv
