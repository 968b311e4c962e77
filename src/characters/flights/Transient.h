#pragma once

#include "platform/object/Component.h"

namespace qv {

// Owns an object that exists for one flight, such as a shot, and destroys it at the end of the scope. This
// way, nothing is left behind if a coroutine is stopped during the flight.
class Transient {
 public:
  explicit Transient(SceneObject& object) : object(object) {}
  explicit Transient(SceneObject* objectOrNull) : object(objectOrNull) {}
  Transient(const Transient&) = delete;
  ~Transient() {
    if (object) object->Destroy();
  }

  // Releases ownership of the object and destroys it after this many seconds.
  void Linger(float seconds) { std::exchange(object, nullptr)->DestroyAfter(seconds); }

  Ref<SceneObject> object;
};

}  // namespace qv
