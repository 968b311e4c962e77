#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Names the atlases that a popup may want at any moment of this place; on the loading screen, of any place.
// Those that were ever loaded are there when the place is shown, so that nobody has to wait for them twice.
// The list is kept by hand, as nothing else knows it: most of what a popup shows (goals, boosters, portraits)
// it picks only when it opens, and its template names little more than the frame around it.
class KeptAtlases : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { Keep(); }

  // They count as used on this visit.
  void Keep() const;

  std::vector<std::string> atlases;
};

}  // namespace qv
