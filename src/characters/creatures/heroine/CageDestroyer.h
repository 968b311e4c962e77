#pragma once

#include "characters/creatures/CreatureBehaviour.h"
#include "engine/cages/ICageDestroyer.h"

namespace qv {

class YsmeraiWreckageAnimController;

// Ysmerai gives a cage that has lost its last life the final blow. She books no turn: the cage calls her, and
// breaks by itself if she is busy, still on her way home, or if the board is won: a win waits for no visit.
class CageDestroyer : public CreatureBehaviour, public ICageDestroyer {
 public:
  static void Describe(ClassDescription& is);

  Ref<YsmeraiWreckageAnimController> animController;

  bool IsIdle() const override { return CreatureBehaviour::IsIdle(); }
  void DoDestroy(CagePanel& cage) override;
  // She outlives whatever life a level gives her.
  void Die() override { AbstractBaseBehaviour::Die(); }

  // For her clip.
  void OnYsmeraiDestroy() { onBlow(); }

 protected:
  Routine LogicChain() override;

 private:
  Event<> onBlow;
};

}  // namespace qv
