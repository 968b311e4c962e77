#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Names the atlases that a popup may want at any moment of this place; on the loading screen, of any place.
// Those that were ever loaded are there when the place is shown, so that nobody has to wait for them twice.
class KeptAtlases : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { Keep(); }

  // They count as used on this visit.
  void Keep() const;

  std::vector<std::string> atlases;
};

}  // namespace qv
