#pragma once

#include "platform/object/World.h"

namespace qv {

// Keeps its object when the next scene replaces the present one.
class Persistent : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override { GetWorld().KeepAcrossScenes(Object()); }
};

}  // namespace qv
