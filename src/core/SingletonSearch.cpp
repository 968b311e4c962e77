/*
 * Makes an object from the class's template if one is found, or a new one otherwise, and names it
 * after the class.
 */
#include "core/SingletonSearch.h"

#include "platform/content/Template.h"

namespace qv {

SceneObject& MakeSingletonObject(const std::string& className) {
  World& world = World::Current();
  const Template* made = Resources::All().Find<Template>("templates/Singleton/" + className);
  SceneObject& object = made ? world.Instantiate(made->Root()) : world.NewObject(className);
  object.name = className;
  return object;
}

}  // namespace qv
