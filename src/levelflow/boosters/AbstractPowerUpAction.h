#pragma once

#include "platform/object/Component.h"

namespace qv {

// The work of a booster, from when its button is selected until it is deselected.
class AbstractPowerUpAction : public Component {
 public:
  // Its booster deselects itself now and, unless the work was cancelled, is paid for.
  Event<> OnActionComplete;
  // The player has nothing more to do for it.
  Event<> OnManualPartEnded;

  bool wasDestroyEffectCanceled = false;

  virtual void Activate() = 0;
  virtual void Deactivate() = 0;
  // It is at work on the board and cannot be called off any more.
  virtual bool IsUnderWay() const { return false; }

 protected:
  AbstractPowerUpAction() = default;

  void ActionComplete() { OnActionComplete(); }
  void ManualPartEnded() { OnManualPartEnded(); }
};

// Adds moves, within the press of its button.
class PowerUpMoreMoves : public AbstractPowerUpAction {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnMovesAdded;

  int extraMoves = 5;

  void Activate() override;
  void Deactivate() override {}
};

}  // namespace qv
