#pragma once

#include "scene/battles/BattleCoreMemController.h"

namespace qv {

// Ysmerai and KR6 against two scavengers, either of whom may take the rival's turn.
class DrennosScavengersBattleCoreMemController : public BattleCoreMemController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnTurnChanged(Turn state) override;
  void HandleOnWin() override;

  // ---- For the actors' clips ----
  void YsmeraiAttacks() { Player1Attacks(); }
  void KR6Attacks() {}  // it only ever strikes the last blow
  void Henchman1Attacks() { Foe1Attacks(); }
  void Henchman2Attacks() { Foe2Attacks(); }
  void YsmeraiAttacksAndWin() { Player1AttacksAndWin(); }
  void KR6AttacksAndWin() { Player2AttacksAndWin(); }
  void YsmeraiWins() { Player1Win(); }
  void KR6Wins() { Player2Win(); }
  void YsmeraiReceiveHit() { ShowHitOn(player1Loader); }
  void KR6ReceiveHit() { ShowHitOn(player2Loader); }
  // The sender is the object of a foe's animator.
  void HenchmanReceiveHit(SceneObject* sender);
  void Henchman2ReceiveHit() { ShowHitOn(foe2Loader); }
};

// Ysmerai against one scavenger.
class DrennosSkivrelBattleController : public BattleCoreMemController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnTurnChanged(Turn state) override;
  void HandleOnWin() override { Player1Win(); }

  // ---- For the actors' clips ----
  void SkivrelAttacks() { Foe1Attacks(); }
  void YsmeraiAttacks() { Player1Attacks(); }
  void YsmeraiAttacksAndWin() { Player1AttacksAndWin(); }
  void YsmeraiWins() { Player1Win(); }
  void YsmeraiReceiveHit() { ShowHitOn(player1Loader); }
  void FoeReceiveHit(SceneObject* sender);
};

}  // namespace qv
