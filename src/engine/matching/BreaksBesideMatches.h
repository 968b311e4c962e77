#pragma once

#include "platform/object/Component.h"

namespace qv {

// Lets a blocker break as soon as tiles are matched beside it. It stands on the tile, with a
// NeighbourMatchesListener.
class BreaksBesideMatches : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
};

}  // namespace qv
