#pragma once

#include <functional>

#include "scene/battles/BattleCoreMemController.h"

namespace qv {

class BattleActorController;

// The Skerrow fights against two Zasks. Six seconds after the win, it shoots at both of them at once, and
// they explode and spin away. Three seconds later, it celebrates.
class VellumorAirBattleController : public BattleCoreMemController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnTurnChanged(Turn state) override;
  void HandleOnWin() override;
  void Foe1Attacks() override;
  void Foe2Attacks() override;
  void Player1Win() override;
  void Player2Win() override {}

  // ---- Called by the actors' animations ----
  void Zask1Attacks() { Foe1Attacks(); }
  void Zask2Attacks() { Foe2Attacks(); }
  void SkerrowAttacks(bool left);
  void SkerrowAttacksAndWin() { Player1AttacksAndWin(); }
  void SkerrowWin() { Start(ShootFoesAfterDelay()); }
  void OnPlayerShootsFoe1() { ShotArrives(foe1Loader, foe1HitTrigger, true); }
  void OnPlayerShootsFoe2() { ShotArrives(foe2Loader, foe2HitTrigger, false); }

  // Makes a ship explode and fly off to the left or right. Does nothing for other actors.
  void DoZaskDestroyEffect(BattleActorController* controller, bool left, float delay = 0,
                           std::function<void()> onFinish = {});

  std::string playerAttackLeftTrigger = "AttackLeft", playerAttackRightTrigger = "AttackRight";
  std::string playerHitTrigger = "Hit", enemyDestroyTrigger = "Destroy";
  float flightToLeft = 100, flightToRight = 150;  // distance that a destroyed ship flies

 private:
  void ShotArrives(Ref<ActorLoader> foe, const std::string& hitTrigger, bool left);
  Routine ShootFoesAfterDelay();
  Routine CelebrateLater();

  bool haveWon = false;
};

}  // namespace qv
