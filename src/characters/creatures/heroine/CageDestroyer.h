#pragma once

#include "characters/creatures/CreatureBehaviour.h"
#include "engine/cages/ICageDestroyer.h"

namespace qv {

class YsmeraiWreckageAnimController;

// Ysmerai strikes the final blow at a cage that has lost its last life. She doesn't schedule turns: the cage
// calls her. If she is busy or still on her way back, or if the board has already been won, the cage breaks
// without her.
class CageDestroyer : public CreatureBehaviour, public ICageDestroyer {
 public:
  static void Describe(ClassDescription& is);

  Ref<YsmeraiWreckageAnimController> animController;

  bool IsIdle() const override { return CreatureBehaviour::IsIdle(); }
  void DoDestroy(CagePanel& cage) override;
  // She can't die, even if the level defines a life for her.
  void Die() override { AbstractBaseBehaviour::Die(); }

  // Called by the animation clip.
  void OnYsmeraiDestroy() { onBlow(); }

 protected:
  Routine LogicChain() override;

 private:
  Event<> onBlow;
};

}  // namespace qv
