#pragma once

#include "platform/object/World.h"

namespace qv {

// Keeps its object when the next scene replaces the present one.
class Persistent : public Component {
 public:
  void WhenCreated() override { GetWorld().KeepAcrossScenes(Object()); }
};

}  // namespace qv
