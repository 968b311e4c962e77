#pragma once

#include <string>

#include "levelflow/BattleTurns.h"
#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// Controls the battle scene behind a level against a rival, with up to two heroes and two foes. Subclasses
// define what happens when the turn changes and when the level is won. Layouts that use this class itself
// define it with method calls in their template. The level never waits for the battle scene.
class BattleCoreMemController : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Turn = BattleTurns::TurnStates;

  void WhenCreated() override;

  virtual void HandleOnTurnChanged(Turn) {}
  virtual void HandleOnWin() {}

  // ---- Also called by the layout's EventBoardListener ----

  // Make a hero attack the foe with the same number. The functions that end with AndWin also make the foe
  // faint.
  void Player1Attacks();
  void Player2Attacks();
  void Player1AttacksAndWin();
  void Player2AttacksAndWin();
  virtual void Foe1Attacks();
  virtual void Foe2Attacks();
  virtual void Player1Win();
  virtual void Player2Win();

  Ref<ActorLoader> player1Loader, player2Loader, foe1Loader, foe2Loader;
  std::string playerAttackTrigger = "Attack", playerWinTrigger = "Win";
  std::string foeAttackTrigger = "Attack", foe1HitTrigger = "Hit", foe2HitTrigger = "Electrocuted";
  std::string foeFaintBool = "Faint";

 protected:
  // Returns true in slightly less than half of all cases.
  bool TossCoin() const;
  static void ShowHitOn(Ref<ActorLoader> loader);
};

}  // namespace qv
