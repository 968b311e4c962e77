#pragma once

#include "board/AbstractBoardController.h"
#include "engine/targets/BattleSides.h"
#include "levelflow/BattleTurns.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;
class LoseMoves;

// Lets the player and a rival take turns on one board. Each move of the player is answered by the rival, and
// whoever makes a power tile moves once more. From the player's swap until the turn comes back nothing can be
// swapped, no booster used and the level not lost. What the rival does is up to the derived class.
class BattleController : public AbstractBoardController, public IBattleTurns, public BattleTurns {
 public:
  static void Describe(ClassDescription& is);

  // Held while the player must wait; the level's interface switches the boosters off meanwhile.
  inline static HoldCounter boostersBlock{"boosters"};

  int turnsBeforeActing = 1;    // the player's moves between two turns of the rival
  int initialTurnsDelay = 0;    // and so many more before the first
  float delayBeforeAction = 1;  // seconds for which the rival thinks
  int maxEnemyExtraMoves = -1;  // in one turn; -1 for any number
  // Power tiles that cascades and effects leave earn a move as well.
  bool canFreeFallCreationGiveExtraMoves = false;

  TurnStates turn = TurnStates::playerTurn;
  bool IsEnemyTurn() const override { return turn == TurnStates::enemyTurn; }

  void InitComponent() override;
  void WhenDisabled() override { EndBattle(); }

  // Each counts as one more move of the player.
  void TurnPassed() { ++turnsCounter; }
  void ActorTurnPasser() { TurnPassed(); }
  // Whether the rival answers the move that was counted last. After a yes the counting begins anew.
  bool HasActionThisTurn();

 protected:
  // Begins one move of the rival, which ends with FinishAction.
  virtual void DoAction() = 0;
  virtual void StartAction();
  virtual void FinishAction() { isActing = false; }
  virtual void CancelAction() { isActing = false; }

  // The game runs, and all that the last move has set off is over.
  static bool IsBoardCalm();

 private:
  // ---- The turns ----
  void NewMove();
  Routine LogicChain();
  Routine EnemyTurn();
  Routine ExecuteActions();
  Routine WaitForLastingCalm();
  void ChangeTurnToEnemy();
  void ChangeTurnToPlayer();

  // ---- Extra moves ----
  void HandleOnTileCreated(AbstractTile& tile);
  bool MayEnemyMoveAgain() const;

  // ---- What the player may do ----
  void FollowSwaps();
  void BlockPlayer();
  void LetPlayerMove();
  void ReleaseAll();

  // ---- The end ----
  void HandleOnWinGame();
  void CancelAllActions();
  void EndBattle();

  Owner listening;
  Ref<LoseMoves> moves;
  RoutineRef chain;
  Hold noSwaps;
  Hold noBoosters;
  Hold noHints;
  Hold noLoss;
  std::vector<Ref<AbstractTile>> tilesToIgnoreForExtraTurns;
  int turnsCounter = 0;
  int currentEnemyExtraMoves = 0;
  bool playerHasExtraMove = false;
  bool enemyHasExtraMove = false;
  bool isBlockingExtraMovesEventLaunch = false;  // one move earns at most one more
  bool hasPassedInitialTurnDelay = false;
  bool isSwaping = false;
  bool isActing = false;
};

}  // namespace qv
