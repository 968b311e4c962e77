#pragma once

#include "platform/object/Component.h"

namespace qv {

// Gives the player the initial inventory whenever the QVMemoryCard on the same object requests it: full
// lives, some discs and power-ups, and the first planet.
class InitialDataLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void ReadInitialData(bool isFirstRun);
};

}  // namespace qv
