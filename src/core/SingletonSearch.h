#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <typeindex>

#include "platform/object/World.h"

namespace qv {

// Makes the object that will carry the single instance of this class: from its template if there is one.
SceneObject& MakeSingletonObject(const std::string& className);

// Remembers for one frame which single instances there were, since many ask every frame.
class SingletonSearch : public WorldPart {
 public:
  explicit SingletonSearch(World& world) : world(world) {}

  template <class T>
  bool Finds() {
    Answer& answer = answers[typeid(T)];
    if (answer.frame != world.clock.frame) answer = {world.clock.frame, world.Find<T>() != nullptr};
    return answer.isFound;
  }

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  struct Answer {
    std::uint64_t frame = ~0ull;
    bool isFound = false;
  };

  World& world;
  std::map<std::type_index, Answer> answers;
};

}  // namespace qv
