#pragma once

#include "platform/object/Component.h"

namespace qv {

// The action of a booster, which runs from its selection until it is deselected.
class AbstractPowerUpAction : public Component {
 public:
  // Raised when the action has finished. The booster then deselects itself and, unless the action was
  // cancelled, loses a use.
  Event<> OnActionComplete;
  // Raised when no further input from the player is needed.
  Event<> OnManualPartEnded;

  bool wasDestroyEffectCanceled = false;

  virtual void Activate() = 0;
  virtual void Deactivate() = 0;
  // Returns whether the action has started on the board and can no longer be cancelled.
  virtual bool IsUnderWay() const { return false; }

 protected:
  AbstractPowerUpAction() = default;

  void ActionComplete() { OnActionComplete(); }
  void ManualPartEnded() { OnManualPartEnded(); }
};

// Adds moves as soon as the booster is selected.
class PowerUpMoreMoves : public AbstractPowerUpAction {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnMovesAdded;

  int extraMoves = 5;

  void Activate() override;
  void Deactivate() override {}
};

}  // namespace qv
