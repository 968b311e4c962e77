#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "platform/describe/TypeName.h"

namespace qv {

class SceneObject;
class World;

// Makes the object that will carry the single instance of this class: from its template if there is one.
SceneObject& MakeSingletonObject(const std::string& className);

// Remembers for one frame whether an instance was found, since many ask every frame.
class SingletonExistence {
 public:
  bool Exists(const std::function<bool()>& search);

 private:
  const World* world = nullptr;
  std::uint64_t frame = 0;
  bool exist = false;
};

}  // namespace qv
