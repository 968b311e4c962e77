#include "core/SingletonSearch.h"

#include "platform/content/Resources.h"
#include "platform/content/Template.h"
#include "platform/object/World.h"

namespace qv {

SceneObject& MakeSingletonObject(const std::string& className) {
  World& world = World::Current();
  const Template* made = Resources::All().Find<Template>("templates/Singleton/" + className);
  SceneObject& object = made ? world.Instantiate(made->Root()) : world.NewObject(className);
  object.name = className;
  return object;
}

bool SingletonExistence::Exists(const std::function<bool()>& search) {
  World& current = World::Current();
  if (world != &current || frame != current.clock.frame) {
    world = &current;
    frame = current.clock.frame;
    exist = search();
  }
  return exist;
}

}  // namespace qv
