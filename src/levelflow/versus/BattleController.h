#pragma once

#include "board/AbstractBoardController.h"
#include "engine/targets/BattleSides.h"
#include "levelflow/BattleTurns.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;
class LoseMoves;

// Lets the player and a rival take turns on one board. The rival responds to each move of the player, and a
// side that creates a power tile moves again. Between the player's swap and their next turn, swaps and
// boosters are disabled and the level can't be lost. Derived classes implement the rival's moves.
class BattleController : public AbstractBoardController, public IBattleTurns, public BattleTurns {
 public:
  static void Describe(ClassDescription& is);

  // Held while the player has to wait. The level's interface disables the boosters during this time.
  inline static HoldCounter boostersBlock{"boosters"};

  int turnsBeforeActing = 1;  // number of player moves between two turns of the rival
  // Number of additional moves that the player can make before the rival's first turn.
  int initialTurnsDelay = 0;
  float delayBeforeAction = 1;  // seconds that the rival waits before its move
  int maxEnemyExtraMoves = -1;  // per turn; -1 for no limit
  // Whether power tiles created by cascades and effects also earn an extra move.
  bool canFreeFallCreationGiveExtraMoves = false;

  TurnStates turn = TurnStates::playerTurn;
  bool IsEnemyTurn() const override { return turn == TurnStates::enemyTurn; }

  void InitComponent() override;
  void WhenDisabled() override { EndBattle(); }

  // Both functions count another move of the player.
  void TurnPassed() { ++turnsCounter; }
  void ActorTurnPasser() { TurnPassed(); }
  // Returns whether the rival responds to the last counted move. If so, restarts the count.
  bool HasActionThisTurn();

 protected:
  // Starts one move of the rival. The implementation must call FinishAction at its end.
  virtual void DoAction() = 0;
  virtual void StartAction();
  virtual void FinishAction() { isActing = false; }
  virtual void CancelAction() { isActing = false; }

  // Returns whether the game is running and everything triggered by the last move has finished.
  static bool IsBoardCalm();

 private:
  // ---- Turns ----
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

  // ---- Disabling the player's input ----
  void FollowSwaps();
  void BlockPlayer();
  void UnblockPlayer();
  void ReleaseAll();

  // ---- End of the battle ----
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
  bool isBlockingExtraMovesEventLaunch = false;  // whether the current move has already earned an extra move
  bool hasPassedInitialTurnDelay = false;
  bool isSwaping = false;
  bool isActing = false;
};

}  // namespace qv
