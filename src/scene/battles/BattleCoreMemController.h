#pragma once

#include <string>

#include "levelflow/BattleTurns.h"
#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// The small fight behind a level against a rival: up to two heroes and two foes. Each kind of battle says who
// does what when the turn passes and at the win; this one itself leaves that to its layout's calls. Nothing
// in the level waits for it.
class BattleCoreMemController : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Turn = BattleTurns::TurnStates;

  void WhenCreated() override;

  virtual void HandleOnTurnChanged(Turn) {}
  virtual void HandleOnWin() {}

  // ---- Also for the layout's EventBoardListener ----

  // Each hero has the foe of its own number; the last blow makes it faint.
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
  // True a little less than every other time.
  bool TossCoin() const;
  static void ShowHitOn(Ref<ActorLoader> loader);
};

}  // namespace qv
