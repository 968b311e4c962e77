#pragma once

#include "platform/object/Component.h"

namespace qv {

// Keeps an object that is there for one flight, such as a shot. It goes when this does, so a routine that is
// ended on the way leaves nothing hanging in the air.
class Transient {
 public:
  explicit Transient(SceneObject& object) : object(object) {}
  explicit Transient(SceneObject* objectOrNull) : object(objectOrNull) {}
  Transient(const Transient&) = delete;
  ~Transient() {
    if (object) object->Destroy();
  }

  // It goes after so many seconds instead.
  void Linger(float seconds) { std::exchange(object, nullptr)->DestroyAfter(seconds); }

  Ref<SceneObject> object;
};

}  // namespace qv
