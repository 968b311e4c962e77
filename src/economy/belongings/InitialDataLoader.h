#pragma once

#include "platform/object/Component.h"

namespace qv {

// Gives a player what everybody begins with, whenever the memory card on its object asks: full lives, some
// memory discs and power-ups, and the first planet.
class InitialDataLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void ReadInitialData(bool isFirstRun);
};

}  // namespace qv
