/*
 * Runs the alternation between the player and a rival as one routine, LogicChain, started by a
 * player's move. It blocks input, waits until the board is calm, and then either grants an extra
 * move or counts the turn and perhaps lets the rival act. Handlers for created tiles only set
 * flags, which the routine reads once the board has settled. Input, hints and losing are suspended
 * through holds, which ReleaseAll gives back at the end of a round or battle.
 */
#include "levelflow/versus/BattleController.h"

#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "core/log/Debug.h"
#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/goals/LoseMoves.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"
#include "tiles/TriggerTile.h"

namespace qv {

void BattleController::Describe(ClassDescription& is) {
  is.Field("turnsBeforeActing", &BattleController::turnsBeforeActing);
  is.Field("initialTurnsDelay", &BattleController::initialTurnsDelay);
  is.Field("delayBeforeAction", &BattleController::delayBeforeAction);
  is.Field("maxEnemyExtraMoves", &BattleController::maxEnemyExtraMoves);
  is.Field("canFreeFallCreationGiveExtraMoves", &BattleController::canFreeFallCreationGiveExtraMoves);
}

void BattleController::InitComponent() {
  const Match3Manager* engine = Match3Manager::IsInstanceValid() ? Match3Manager::Instance() : nullptr;
  moves = engine ? dynamic_cast<LoseMoves*>(engine->LoseCondition()) : nullptr;
  // Without a LoseMoves condition nothing is subscribed, so no turn ever starts. The handlers
  // below can therefore use moves without a check.
  if (!moves) return LogError("Couldn't init AbstractBattleActor correctly");

  Match3TurnDirector::OnNewMove.Subscribe(&listening, [this](AbstractTile&, AbstractTile*) {
    Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(&listening, qv::TurnStates::Basic, 0,
                                                                [this](Hold) { NewMove(); });
  });
  Match3TurnDirector::OnTileCreated.Subscribe(&listening,
                                              [this](AbstractTile& tile) { HandleOnTileCreated(tile); });
  // Remembers power tiles made by a colour bomb's effect, so that HandleOnTileCreated gives no
  // extra move for them.
  AbstractQVDestroyEffect_ColorBomb::OnTriggerCreatedByDestroyEffect.Subscribe(
      &listening, [this](TriggerTile& tile) { tilesToIgnoreForExtraTurns.push_back(&tile); });
  FollowSwaps();
  // Subscribe to both events, because winning any board except the last one doesn't win the level.
  engine->WinConditions()->OnWinChecked.Subscribe(&listening, [this] { HandleOnWinGame(); });
  Match3Logic::OnWinGame.Subscribe(&listening, [this] { HandleOnWinGame(); });
}

// ---- Turns ----

void BattleController::NewMove() {
  // Reset before the turn is checked, so that a move of the rival can earn an extra move too. The
  // chain itself starts only in the player's turn and never twice at once.
  isBlockingExtraMovesEventLaunch = false;
  if (turn == TurnStates::playerTurn && !chain.IsRunning()) chain = Start(LogicChain());
}

// Runs after each move of the player.
Routine BattleController::LogicChain() {
  BlockPlayer();
  // May still be held from a previous run, because the extra-move branch below releases swaps and
  // boosters but not this hold.
  if (!noLoss.IsHolding()) noLoss = Hold(moves->testBlock, this);
  co_await WaitForLastingCalm();

  // Reads and clears the flag in one step. An extra move returns before TurnPassed, so it doesn't
  // bring the rival's turn closer.
  if (std::exchange(playerHasExtraMove, false)) {
    moves->AllowOneMoreSwap();
    UnblockPlayer();
    co_return;
  }
  TurnPassed();
  if (HasActionThisTurn())
    co_await EnemyTurn();
  else
    ReleaseAll();
}

Routine BattleController::EnemyTurn() {
  ChangeTurnToEnemy();
  currentEnemyExtraMoves = 0;
  co_await ExecuteActions();
  // Each action may set the flag again. With maxEnemyExtraMoves at 2, the rival acts at most three
  // times: once normally, then with the counter at 1 and at 2, after which MayEnemyMoveAgain
  // refuses.
  while (std::exchange(enemyHasExtraMove, false)) {
    ++currentEnemyExtraMoves;
    co_await ExecuteActions();
  }
  ChangeTurnToPlayer();
}

Routine BattleController::ExecuteActions() {
  StartAction();
  while (isActing) co_await NextFrame();
  co_await WaitForLastingCalm();
}

void BattleController::StartAction() {
  // Must be set before DoAction, or an action that finishes at once would have its FinishAction
  // overwritten and ExecuteActions would wait forever.
  isActing = true;
  DoAction();
}

// With turnsBeforeActing at 1 and initialTurnsDelay at 2, the rival first acts after the third
// counted move. From then on the delay no longer applies and it acts after every counted move.
bool BattleController::HasActionThisTurn() {
  if (turnsCounter < turnsBeforeActing + (hasPassedInitialTurnDelay ? 0 : initialTurnsDelay)) return false;
  turnsCounter = 0;
  hasPassedInitialTurnDelay = true;
  return true;
}

bool BattleController::IsBoardCalm() {
  const Match3Manager& engine = *Match3Manager::Instance();
  return engine.logic->IsPlaying() && engine.logic->IsBoardStable() && !engine.match3TurnDirector->IsBusy();
}

// Waits until the board has been calm for a moment, because a win or a reshuffle may still follow.
Routine BattleController::WaitForLastingCalm() {
  do {
    while (!IsBoardCalm()) co_await NextFrame();
    co_await Seconds(0.1f);
    co_await NextFrame();
  } while (!IsBoardCalm());
}

void BattleController::ChangeTurnToEnemy() {
  Debug::Log("TURNO DEL ENEMIGO");
  turn = TurnStates::enemyTurn;
  moves->isEnemyTurn = true;
  noHints = Hold(LevelHolds::hints, this);
  // Raised last, so that listeners already see the new turn and the holds that go with it.
  OnTurnChanged(turn);
}

void BattleController::ChangeTurnToPlayer() {
  Debug::Log("TURNO DEL JUGADOR");
  turn = TurnStates::playerTurn;
  ReleaseAll();
  OnTurnChanged(turn);
}

// ---- Extra moves ----

void BattleController::HandleOnTileCreated(AbstractTile& tile) {
  // Removes the tile from the list even if it wouldn't count for other reasons, so that no stale
  // entries stay behind.
  const bool isIgnored = std::erase(tilesToIgnoreForExtraTurns, Ref<AbstractTile>(tile)) > 0;
  const bool counts = tile.isTrigger && tile.tileType != TileKind::TIME_BOMB && !isIgnored &&
                      (tile.isCreatedByPlayer || canFreeFallCreationGiveExtraMoves);
  if (!counts || isBlockingExtraMovesEventLaunch || (IsEnemyTurn() && !MayEnemyMoveAgain())) return;

  Debug::Log(IsEnemyTurn() ? "+1 TURNO PARA EL ENEMIGO" : "+1 TURNO PARA EL JUGADOR");
  // Blocks further extra moves until NewMove, so a cascade that creates three power tiles still
  // earns only one.
  isBlockingExtraMovesEventLaunch = true;
  (IsEnemyTurn() ? enemyHasExtraMove : playerHasExtraMove) = true;
  IsEnemyTurn() ? OnEnemyGotExtraMove() : OnPlayerGotExtraMove();
}

bool BattleController::MayEnemyMoveAgain() const {
  return maxEnemyExtraMoves == -1 || currentEnemyExtraMoves < maxEnemyExtraMoves;
}

// ---- Disabling the player's input ----

// Allows only one swap at a time. The rival's swaps raise the same events, but must not enable input for the
// player.
void BattleController::FollowSwaps() {
  // Can be reached both by a returned swap and by a stable board. Clearing isSwaping makes the
  // second call do nothing, and keeps a stable board from lifting the block that LogicChain holds
  // after a successful swap.
  const auto handleFailedSwap = [this] {
    if (std::exchange(isSwaping, false)) UnblockPlayer();
  };
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(&listening, [this](AbstractTile&, AbstractTile*) {
    // While the chain runs, a swap is the rival's and the chain already controls the block.
    if (chain.IsRunning()) return;
    BlockPlayer();
    isSwaping = true;
  });
  // The block stays in place here, and LogicChain takes it over.
  BoardAnimations::OnUserPerformedNewMove.Subscribe(
      &listening, [this](AbstractTile&, AbstractTile*) { isSwaping = false; });
  BoardAnimations::OnUserTilesSwitchReturned.Subscribe(
      &listening, [=](AbstractTile&, AbstractTile*) { handleFailedSwap(); });
  // Neither of the two events above is raised if the tiles are destroyed during the swap.
  Match3Logic::OnStableBoard.Subscribe(&listening, handleFailedSwap);
}

void BattleController::BlockPlayer() {
  if (noSwaps.IsHolding()) return;
  noSwaps = Hold(LevelHolds::tileInput, this);
  noBoosters = Hold(boostersBlock, this);
}

void BattleController::UnblockPlayer() {
  noSwaps.Release();
  noBoosters.Release();
}

void BattleController::ReleaseAll() {
  UnblockPlayer();
  noHints.Release();
  noLoss.Release();
  // Can be null, because WhenDisabled also gets here after a failed InitComponent.
  if (moves) moves->isEnemyTurn = false;
}

// ---- End of the battle ----

void BattleController::HandleOnWinGame() {
  // Prevent a loss if the last move is still being checked.
  moves->WasWon();
  EndBattle();
  // EndBattle has released the holds but leaves turn alone, so this resets it and informs the
  // listeners.
  if (IsEnemyTurn()) ChangeTurnToPlayer();
}

void BattleController::CancelAllActions() {
  // Lets the derived class stop its own move before the chain that waits for it is stopped.
  CancelAction();
  chain.Stop();
}

void BattleController::EndBattle() {
  listening.EndAllOwned();
  CancelAllActions();
  ReleaseAll();
}

}  // namespace qv
