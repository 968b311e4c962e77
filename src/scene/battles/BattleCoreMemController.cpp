/*
 * Turns the events of a level into animations of the actors in the battle scene. Changes of turn
 * and the win arrive through subscriptions and go to virtual handlers, which are empty here. The
 * attack and win methods fire triggers on the actors' loaders and can also be called by name
 * through the description. No result is returned to the level.
 */
#include "scene/battles/BattleCoreMemController.h"

#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "scene/actors/Cues.h"
#include "scene/battles/BattleActorController.h"

namespace qv {

void BattleCoreMemController::Describe(ClassDescription& is) {
  using Self = BattleCoreMemController;
  is.Named("BattleCoreMemController");
  is.Field("player1Loader", &Self::player1Loader);
  is.Field("player2Loader", &Self::player2Loader);
  is.Field("foe1Loader", &Self::foe1Loader);
  is.Field("foe2Loader", &Self::foe2Loader);
  is.Field("playerAttackTrigger", &Self::playerAttackTrigger);
  is.Field("playerWinTrigger", &Self::playerWinTrigger);
  is.Field("foeAttackTrigger", &Self::foeAttackTrigger);
  is.Field("foe1HitTrigger", &Self::foe1HitTrigger);
  is.Field("foe2HitTrigger", &Self::foe2HitTrigger);
  is.Field("foeFaintBool", &Self::foeFaintBool);
  is.Method("Player1Attacks", &Self::Player1Attacks);
  is.Method("Player2Attacks", &Self::Player2Attacks);
  is.Method("Player1AttacksAndWin", &Self::Player1AttacksAndWin);
  is.Method("Player2AttacksAndWin", &Self::Player2AttacksAndWin);
  // A pointer to a virtual method still calls the override. In a subclass that overrides
  // Foe1Attacks, a call by this name runs the subclass's version. The same holds for Foe2Attacks
  // and the two win methods.
  is.Method("Foe1Attacks", &Self::Foe1Attacks);
  is.Method("Foe2Attacks", &Self::Foe2Attacks);
  is.Method("Player1Win", &Self::Player1Win);
  is.Method("Player2Win", &Self::Player2Win);
}

void BattleCoreMemController::WhenCreated() {
  // The handlers are virtual, so subscribing the base methods here is enough for subclasses to
  // receive both events. A subclass that overrides WhenCreated must call this version.
  BattleTurns::OnTurnChanged.Subscribe(this, &BattleCoreMemController::HandleOnTurnChanged);
  Match3Logic::OnWinGame.Subscribe(this, &BattleCoreMemController::HandleOnWin);
}

void BattleCoreMemController::Player1Attacks() {
  // Attack and hit are triggered in the same call, so any delay between the two has to come from
  // the animations.
  FireTrigger(player1Loader, playerAttackTrigger);
  FireTrigger(foe1Loader, foe1HitTrigger);
}

void BattleCoreMemController::Player2Attacks() {
  FireTrigger(player2Loader, playerAttackTrigger);
  FireTrigger(foe2Loader, foe2HitTrigger);
}

void BattleCoreMemController::Player1AttacksAndWin() {
  Player1Attacks();
  // The faint parameter is a lasting flag, unlike the triggers, and this class never sets it back
  // to false. The foe still gets its hit trigger first.
  SetParameter(foe1Loader, foeFaintBool, true);
}

void BattleCoreMemController::Player2AttacksAndWin() {
  Player2Attacks();
  SetParameter(foe2Loader, foeFaintBool, true);
}

// Unlike the heroes' attacks, this triggers no reaction in the victim. A subclass that wants one
// overrides the method.
void BattleCoreMemController::Foe1Attacks() { FireTrigger(foe1Loader, foeAttackTrigger); }

void BattleCoreMemController::Foe2Attacks() { FireTrigger(foe2Loader, foeAttackTrigger); }

void BattleCoreMemController::Player1Win() { FireTrigger(player1Loader, playerWinTrigger); }

void BattleCoreMemController::Player2Win() { FireTrigger(player2Loader, playerWinTrigger); }

// The limit is 1 and not 0, so a draw of 0 counts as false, like the negative numbers.
bool BattleCoreMemController::TossCoin() const { return GetWorld().looks.Range(-100, 100) >= 1; }

void BattleCoreMemController::ShowHitOn(Ref<ActorLoader> loader) {
  // Does nothing if the loader yields no BattleActorController, for example because the actor is
  // of another type.
  if (auto* actor = FindInActor<BattleActorController>(loader)) actor->PlayHitParticle();
}

}  // namespace qv
