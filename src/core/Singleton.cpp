/*
 * Creates the object that carries a singleton, and decides whether an existing component still
 * counts as present.
 */
#include "core/Singleton.h"

#include "platform/content/Template.h"

namespace qv {

SceneObject& MakeSingletonObject(const std::string& className) {
  World& world = World::Current();
  const Template* made = Resources::All().Find<Template>("templates/Singleton/" + className);
  SceneObject& object = made ? world.Instantiate(made->Root()) : world.NewObject(className);
  object.name = className;
  return object;
}

bool IsInScene(const Component& component) {
  if (component.IsMarkedForDestruction() || !component.Object().IsActive()) return false;
  // A parent marked for destruction rules the component out too, so the whole chain is checked up
  // to the root.
  for (const SceneObject* object = &component.Object(); object; object = object->Parent())
    if (object->IsMarkedForDestruction()) return false;
  return true;
}

}  // namespace qv
