/*
 * Runs an air battle in which shots take effect when the animation reports them, not when they are
 * fired. A turn triggers an attack to the left or right, the animation calls OnPlayerShootsFoe1 or
 * OnPlayerShootsFoe2, and ShotArrives decides between a hit and destruction. That choice depends
 * on haveWon, which HandleOnWin sets before it starts the timed finale. The finale uses the same
 * path for its last two shots.
 */
#include "scene/battles/VellumorAirBattleController.h"

#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"
#include "scene/battles/BattleActorController.h"

namespace qv {

void VellumorAirBattleController::Describe(ClassDescription& is) {
  using Self = VellumorAirBattleController;
  is.Extends<BattleCoreMemController>();
  is.Named("VellumorAirBattleController");
  is.Field("playerAttackLeftTrigger", &Self::playerAttackLeftTrigger);
  is.Field("playerAttackRightTrigger", &Self::playerAttackRightTrigger);
  is.Field("playerHitTrigger", &Self::playerHitTrigger);
  is.Field("enemyDestroyTrigger", &Self::enemyDestroyTrigger);
  is.Field("flightToLeft", &Self::flightToLeft);
  is.Field("flightToRight", &Self::flightToRight);
  is.Method("Zask1Attacks", &Self::Zask1Attacks);
  is.Method("Zask2Attacks", &Self::Zask2Attacks);
  is.Method("SkerrowAttacks", &Self::SkerrowAttacks);
  is.Method("SkerrowAttacksAndWin", &Self::SkerrowAttacksAndWin);
  is.Method("SkerrowWin", &Self::SkerrowWin);
  is.Method("OnPlayerShootsFoe1", &Self::OnPlayerShootsFoe1);
  is.Method("OnPlayerShootsFoe2", &Self::OnPlayerShootsFoe2);
}

void VellumorAirBattleController::HandleOnTurnChanged(Turn state) {
  // One toss serves both cases: it picks the side that the player shoots at or the foe that
  // attacks.
  const bool left = TossCoin();
  if (state == Turn::playerTurn) SkerrowAttacks(left);
  if (state == Turn::enemyTurn) left ? Foe1Attacks() : Foe2Attacks();
}

void VellumorAirBattleController::Foe1Attacks() {
  // The base class animates only the attacker, so the player's reaction is added here. Calls
  // through Zask1Attacks get it too.
  BattleCoreMemController::Foe1Attacks();
  FireTrigger(player1Loader, playerHitTrigger);
}

void VellumorAirBattleController::Foe2Attacks() {
  BattleCoreMemController::Foe2Attacks();
  FireTrigger(player1Loader, playerHitTrigger);
}

void VellumorAirBattleController::SkerrowAttacks(bool left) {
  FireTrigger(player1Loader, left ? playerAttackLeftTrigger : playerAttackRightTrigger);
}

void VellumorAirBattleController::ShotArrives(Ref<ActorLoader> foe, const std::string& hitTrigger,
                                              bool left) {
  // The flag is set at the moment of the win, not when the final shots are fired. A shot that is
  // still on its way at that moment therefore destroys its foe as well.
  if (haveWon)
    DoZaskDestroyEffect(FindInActor<BattleActorController>(foe), left);
  else
    FireTrigger(foe, hitTrigger);
}

// ---- After the win ----

void VellumorAirBattleController::HandleOnWin() {
  // The exchange returns the old value, so a repeated win event doesn't start a second finale.
  // SkerrowWin doesn't set the flag itself, so shots after a direct call to it would still count
  // as normal hits.
  if (!std::exchange(haveWon, true)) SkerrowWin();
}

Routine VellumorAirBattleController::ShootFoesAfterDelay() {
  co_await Seconds(6);
  Player1Win();
}

// Overrides the plain celebration with the final shots on both sides, and the celebration follows
// later. Counted from the win, the shots come after 6 seconds and the celebration after 6 + 3 = 9.
void VellumorAirBattleController::Player1Win() {
  SkerrowAttacks(true);
  SkerrowAttacks(false);
  Start(CelebrateLater());
}

Routine VellumorAirBattleController::CelebrateLater() {
  co_await Seconds(3);
  // The class name is essential. A plain Player1Win() would call the override, which shoots again
  // and starts this routine again, every three seconds without end.
  BattleCoreMemController::Player1Win();
}

void VellumorAirBattleController::DoZaskDestroyEffect(BattleActorController* controller, bool left,
                                                      float delay, std::function<void()> onFinish) {
  // The cast gives null for a null controller as well as for an actor that isn't a ship. In both
  // cases onFinish is never called.
  auto* ship = dynamic_cast<ShipBattleActorController*>(controller);
  if (!ship) return;
  // The explosion starts at once. The delay holds back only the flight and the destroy trigger.
  ship->Explode();
  // The target is fixed now, before the delay. With the default distances, a ship at x = 10 flies
  // to -90 on the left or to 160 on the right.
  const vec3 away = ship->Place().Position() + vec3(left ? -flightToLeft : flightToRight, 0, 0);
  Tween flight = MoveTo(ship->Object(), away, 5.0f);
  // The lambda can run after this function has returned, so it keeps its own copy of the trigger's
  // name and doesn't need the controller.
  flight.Delay(delay).WhenBegun([ship, trigger = enemyDestroyTrigger] { ship->Trigger(trigger); });
  if (onFinish) flight.Then(std::move(onFinish));
}

}  // namespace qv
