#pragma once

#include <functional>

#include "scene/battles/BattleCoreMemController.h"

namespace qv {

class BattleActorController;

// The Skerrow between two Zasks. Six seconds after the win it shoots at both at once, which sends them
// spinning away, and three seconds later it celebrates.
class VellumorAirBattleController : public BattleCoreMemController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnTurnChanged(Turn state) override;
  void HandleOnWin() override;
  void Foe1Attacks() override;
  void Foe2Attacks() override;
  void Player1Win() override;
  void Player2Win() override {}

  // ---- For the actors' clips ----
  void Zask1Attacks() { Foe1Attacks(); }
  void Zask2Attacks() { Foe2Attacks(); }
  void SkerrowAttacks(bool left);
  void SkerrowAttacksAndWin() { Player1AttacksAndWin(); }
  void SkerrowWin() { Start(FinishThemLater()); }
  void OnPlayerShootsFoe1() { ShotArrives(foe1Loader, foe1HitTrigger, true); }
  void OnPlayerShootsFoe2() { ShotArrives(foe2Loader, foe2HitTrigger, false); }

  // A ship explodes and flies off to that side; any other actor is left alone.
  void DoZaskDestroyEffect(BattleActorController* controller, bool left, float delay = 0,
                           std::function<void()> onFinish = {});

  std::string playerAttackLeftTrigger = "AttackLeft", playerAttackRightTrigger = "AttackRight";
  std::string playerHitTrigger = "Hit", enemyDestroyTrigger = "Destroy";
  float flightToLeft = 100, flightToRight = 150;  // how far a wreck flies

 private:
  void ShotArrives(Ref<ActorLoader> foe, const std::string& hitTrigger, bool left);
  Routine FinishThemLater();
  Routine CelebrateLater();

  bool haveWon = false;
};

}  // namespace qv
