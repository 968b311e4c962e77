#pragma once

#include "tiles/SpecialTile.h"

namespace qv {

class Animator;

// The head of the pit creature, in the cell from which it has taken a tile. It matches nothing, lines pass
// over it, and it goes when the creature says so.
class OktravexTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  bool BreakGem(bool isForceBreak) override { return isForceBreak; }

  // Goes after so many seconds, without points or sound.
  void OktravexDestroy(float timeDelayUntilDestroy) { Start(WaitAndDestroy(timeDelayUntilDestroy)); }

 private:
  Routine WaitAndDestroy(float seconds);
};

// Lets the head's drawing blink now and then.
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
