#pragma once

#include "levelflow/counters/UICounterPanelConfigurator.h"

namespace qv {

// Stands beside a cage and shows its lives over it, from when the cage asks for that until it breaks or its
// board goes.
class CageCounter : public UICounterPanelConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void ShowLives(int lives);
  void Finish() const;
};

}  // namespace qv
