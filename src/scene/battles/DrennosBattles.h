#pragma once

#include "scene/battles/BattleCoreMemController.h"

namespace qv {

// Ysmerai and KR6 fight against two scavengers. On the rival's turn, one of the scavengers attacks at random.
class DrennosScavengersBattleCoreMemController : public BattleCoreMemController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnTurnChanged(Turn state) override;
  void HandleOnWin() override;

  // ---- Called by the actors' animations ----
  void YsmeraiAttacks() { Player1Attacks(); }
  void KR6Attacks() {}  // KR6 only attacks at the end of the battle
  void Henchman1Attacks() { Foe1Attacks(); }
  void Henchman2Attacks() { Foe2Attacks(); }
  void YsmeraiAttacksAndWin() { Player1AttacksAndWin(); }
  void KR6AttacksAndWin() { Player2AttacksAndWin(); }
  void YsmeraiWins() { Player1Win(); }
  void KR6Wins() { Player2Win(); }
  void YsmeraiReceiveHit() { ShowHitOn(player1Loader); }
  void KR6ReceiveHit() { ShowHitOn(player2Loader); }
  // `sender` is the object of a foe's animator.
  void HenchmanReceiveHit(SceneObject* sender);
  void Henchman2ReceiveHit() { ShowHitOn(foe2Loader); }
};

// Ysmerai fights against one scavenger.
class DrennosSkivrelBattleController : public BattleCoreMemController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnTurnChanged(Turn state) override;
  void HandleOnWin() override { Player1Win(); }

  // ---- Called by the actors' animations ----
  void SkivrelAttacks() { Foe1Attacks(); }
  void YsmeraiAttacks() { Player1Attacks(); }
  void YsmeraiAttacksAndWin() { Player1AttacksAndWin(); }
  void YsmeraiWins() { Player1Win(); }
  void YsmeraiReceiveHit() { ShowHitOn(player1Loader); }
  void FoeReceiveHit(SceneObject* sender);
};

}  // namespace qv
