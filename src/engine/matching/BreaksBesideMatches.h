#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Lets a blocker break as soon as tiles are matched beside it, or a colour bomb works there. It stands on the
// tile, with a NeighbourMatchesListener.
class BreaksBesideMatches : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // The cause is the name of the effect that does it, if any.
  void Break(const std::string& cause = {});
};

}  // namespace qv
