/*
 * Runs two ground battles by mapping changes of turn, the win and calls from the actors'
 * animations to the attack, win and hit methods of the base class. On the player's turn, the first
 * hero attacks in both battles. They differ in the foe's turn, where the larger battle picks one
 * of two foes by chance, and in how a hit is matched to a foe.
 */
#include "scene/battles/DrennosBattles.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void DrennosScavengersBattleCoreMemController::Describe(ClassDescription& is) {
  using Self = DrennosScavengersBattleCoreMemController;
  is.Extends<BattleCoreMemController>();
  is.Named("DrennosScavengersBattleCoreMemController");
  // The actors' animations call these methods by name, so a name may only change together with the
  // animations that use it.
  is.Method("YsmeraiAttacks", &Self::YsmeraiAttacks);
  is.Method("KR6Attacks", &Self::KR6Attacks);
  is.Method("Henchman1Attacks", &Self::Henchman1Attacks);
  is.Method("Henchman2Attacks", &Self::Henchman2Attacks);
  is.Method("YsmeraiAttacksAndWin", &Self::YsmeraiAttacksAndWin);
  is.Method("KR6AttacksAndWin", &Self::KR6AttacksAndWin);
  is.Method("YsmeraiWins", &Self::YsmeraiWins);
  is.Method("KR6Wins", &Self::KR6Wins);
  is.Method("YsmeraiReceiveHit", &Self::YsmeraiReceiveHit);
  is.Method("KR6ReceiveHit", &Self::KR6ReceiveHit);
  is.Method("HenchmanReceiveHit", &Self::HenchmanReceiveHit);
  is.Method("Henchman2ReceiveHit", &Self::Henchman2ReceiveHit);
}

void DrennosScavengersBattleCoreMemController::HandleOnTurnChanged(Turn state) {
  // The coin is tossed at each change of turn, even if the result isn't needed. Moving this into
  // the enemy's branch would change the later draws from the same random generator.
  const bool theFirst = TossCoin();
  // The second hero doesn't take part in normal turns. It attacks through KR6AttacksAndWin, which
  // also makes the second foe faint.
  if (state == Turn::playerTurn) Player1Attacks();
  if (state == Turn::enemyTurn) theFirst ? Foe1Attacks() : Foe2Attacks();
}

void DrennosScavengersBattleCoreMemController::HandleOnWin() {
  Player1Win();
  Player2Win();
}

// Finds out which foe was hit by comparing the sender with the object of each foe's animator. If
// it belongs to foe 2, the loop passes foe 1 and shows the particles on foe 2. A sender that
// matches neither is ignored without a message.
void DrennosScavengersBattleCoreMemController::HenchmanReceiveHit(SceneObject* sender) {
  if (!sender) return LogError("sender is null");
  for (const Ref<ActorLoader>& foe : {foe1Loader, foe2Loader}) {
    // A loader may be unset or have no animator to offer. That foe is then skipped, and the other
    // can still match.
    const Animator* animator = foe ? foe->ActorAnimator() : nullptr;
    if (animator && &animator->Object() == sender) return ShowHitOn(foe);
  }
}

void DrennosSkivrelBattleController::Describe(ClassDescription& is) {
  using Self = DrennosSkivrelBattleController;
  is.Extends<BattleCoreMemController>();
  is.Named("DrennosSkivrelBattleController");
  is.Method("SkivrelAttacks", &Self::SkivrelAttacks);
  is.Method("YsmeraiAttacks", &Self::YsmeraiAttacks);
  is.Method("YsmeraiAttacksAndWin", &Self::YsmeraiAttacksAndWin);
  is.Method("YsmeraiWins", &Self::YsmeraiWins);
  is.Method("YsmeraiReceiveHit", &Self::YsmeraiReceiveHit);
  is.Method("FoeReceiveHit", &Self::FoeReceiveHit);
}

void DrennosSkivrelBattleController::HandleOnTurnChanged(Turn state) {
  if (state == Turn::playerTurn) Player1Attacks();
  if (state == Turn::enemyTurn) Foe1Attacks();
}

// With a single foe there is nothing to search for, so the sender is only checked for null and
// isn't compared with the foe's animator.
void DrennosSkivrelBattleController::FoeReceiveHit(SceneObject* sender) {
  if (!sender) return LogError("sender is null");
  ShowHitOn(foe1Loader);
}

}  // namespace qv
