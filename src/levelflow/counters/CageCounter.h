#pragma once

#include "levelflow/counters/UICounterPanelConfigurator.h"

namespace qv {

// Shows a cage's remaining lives above it. The counter appears when the cage requests it, and disappears when
// the cage breaks or the board is hidden. Attached to the cage's object.
class CageCounter : public UICounterPanelConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void ShowLives(int lives);
  void Finish() const;
};

}  // namespace qv
