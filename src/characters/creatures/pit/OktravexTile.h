#pragma once

#include "tiles/SpecialTile.h"

namespace qv {

class Animator;

// The head of the pit creature, in the cell from which the creature has taken a tile. The head can't be
// matched, line effects don't destroy it, and only the creature removes it.
class OktravexTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  bool BreakGem(bool isForceBreak) override { return isForceBreak; }

  // Destroys the head after this many seconds, without points or sound.
  void OktravexDestroy(float timeDelayUntilDestroy) { Start(WaitAndDestroy(timeDelayUntilDestroy)); }

 private:
  Routine WaitAndDestroy(float seconds);
};

// Makes the head blink from time to time.
class OktravexAnimationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> animator;

  void WhenStarted() override { Start(IdleOktravex()); }

 private:
  Routine IdleOktravex();
  Routine BlinkOktravex();
};

}  // namespace qv
