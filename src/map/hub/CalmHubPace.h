#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Spares the machine while the player only looks: a table or a map on which nothing happens needs fewer frames.
class CalmHubPace : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

 private:
  Hold calm;
};

}  // namespace qv
