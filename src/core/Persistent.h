#pragma once

#include "platform/object/World.h"

namespace qv {

// Keeps its object alive when another scene is loaded.
class Persistent : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override { GetWorld().KeepAcrossScenes(Object()); }
};

}  // namespace qv
