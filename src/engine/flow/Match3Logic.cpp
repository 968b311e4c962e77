#include "engine/flow/Match3Logic.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/LastMatchEffectController.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Manager.h"
#include "engine/flow/states/LevelStates.h"
#include "engine/matching/MatchDestruction.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void Match3Logic::Describe(ClassDescription& is) {
  is.Named("Match3Logic");
  is.Method("CheckLastMatchEffectLaunched", &Match3Logic::CheckLastMatchEffectLaunched);
}

Match3Logic::Match3Logic() : states(std::make_unique<LevelStates>()) {}
Match3Logic::~Match3Logic() = default;

void Match3Logic::InitComponents(Match3Manager& manager) {
  root = manager;
  fsm = FSM::CreateFSM(*this);
  fsm->fsmName = "Match3 Engine FSM";
  fsm->AddFSMState({&states->loadLevelState, &states->showObjectiveState, &states->startGameState,
                    &states->playingGameState, &states->loseConditionReached, &states->pauseGameState,
                    &states->winGameState, &states->loseGameState, &states->showBoardState,
                    &states->freeFallState, &states->hideBoardState, &states->cleanBoardState,
                    &states->loadNextBoardState});
  AbstractTile::OnTileMovingChanged.Subscribe(this, &Match3Logic::OnTileMovingChanged);
  TileSpawnerBehavior::OnSpawnedTile.Subscribe(this, &Match3Logic::HandleOnSpawnedTile);
}

// ---- Where the level goes next ----

void Match3Logic::ChangeStateToLoadLevel() { fsm->ChangeState(&states->loadLevelState); }

void Match3Logic::ChangeStateToShowBoard(float delayedTime, float durationTime) {
  fsm->ChangeState(&states->showBoardState, {{"delayedTime", delayedTime}, {"durationTime", durationTime}});
}

void Match3Logic::ChangeStateToShowObjective() { fsm->ChangeState(&states->showObjectiveState); }

void Match3Logic::ChangeStateToStarGame() { fsm->ChangeState(&states->startGameState); }

void Match3Logic::ChangeStateToPlaying() { fsm->ChangeState(&states->playingGameState); }

void Match3Logic::ChangeStateToGamePausedMatch3() {
  if (IsPlaying()) fsm->ChangeState(&states->pauseGameState);
}

void Match3Logic::ResumeFromPause() {
  if (IsPaused()) fsm->RevertToPreviousState();
}

void Match3Logic::ChangeStateToLoseConditionReached() {
  Start(ChangeStateAfterPause(&states->loseConditionReached));
}

void Match3Logic::ChangeStateToWinGame() {
  isBoardWon = true;
  Start(ChangeStateAfterPause(&states->winGameState));
}

Routine Match3Logic::ChangeStateAfterPause(FSM::FSMState* state) {
  while (IsPaused()) co_await NextFrame();
  fsm->ChangeState(state);
}

Routine Match3Logic::WinUnlessCelebrating() {
  co_await EndOfFrame();
  const auto* celebration = GetWorld().Find<LastMatchEffectController>();
  if (!celebration || !celebration->launched) ChangeStateToWinGame();
}

void Match3Logic::ChangeStateToLoseGame() { fsm->ChangeState(&states->loseGameState); }

void Match3Logic::ChangeStateToFreeFall() { fsm->ChangeState(&states->freeFallState); }

void Match3Logic::ChangeStateToHideBoard(float delayedTime, float durationTime) {
  fsm->ChangeState(&states->hideBoardState, {{"delayedTime", delayedTime}, {"durationTime", durationTime}});
}

void Match3Logic::ChangeStateToCleanBoard() { fsm->ChangeState(&states->cleanBoardState); }

void Match3Logic::ChangeStateToLoadNextBoard() { fsm->ChangeState(&states->loadNextBoardState); }

bool Match3Logic::IsPlaying() const { return fsm && fsm->GetCurrentState() == &states->playingGameState; }

bool Match3Logic::IsPaused() const { return fsm && fsm->GetCurrentState() == &states->pauseGameState; }

bool Match3Logic::IsFreeFall() const { return states->freeFallState.IsFreeFalling(); }

// ---- The board's calm ----

void Match3Logic::SetIsBoardStable(bool on) {
  if (on == isBoardStable) return;
  isBoardStable = on;
  if (!on) return OnUnstableBoard();
  // Whoever waits for a calm board to act on it must not begin now.
  if (isBoardWon) EndBoard();
  Start(GiveBackAfterNextFrame(std::move(noSwapsUntilStable)));
  OnStableBoard();
}

void Match3Logic::LetBoardSettle() {
  if (noSwapsUntilStable.IsHolding()) return;
  noSwapsUntilStable = Hold(LevelHolds::tileInput, this);
  // Points come in before the board knows of its unrest.
  if (isBoardStable) AskForStableBoard();
}

// Most of those who wait look at the board once a frame.
Routine Match3Logic::GiveBackAfterNextFrame(Hold hold) {
  co_await NextFrame();
  co_await EndOfFrame();
  hold.GiveBack();
}

void Match3Logic::OnTileMovingChanged(AbstractTile& tile) {
  if (tile.IsMoving()) SetIsBoardStable(false);
  TryCheckStableBoard();
}

// ---- Matches ----

bool Match3Logic::FindMatches() {
  const BoardData* board = root->GetBoardData();
  return board && matchesFinder.FindMatches(*board);
}

bool Match3Logic::IsBoardPieceEmpty(int row, int column) const {
  const AbstractBoardPiece* piece = root->GetBoardData()->At(row, column);
  return !piece || piece->IsEmpty();
}

void Match3Logic::DestroyLastFoundMatches() {
  // What goes off may search the board again.
  const std::vector<MatchesFinder::Group> matches = matchesFinder.Groups();
  for (const MatchesFinder::Group& match : matches) AnnouncePointsOf(match);
  for (const MatchesFinder::Group& match : matches) {
    OnDestroyMatch(match);
    DestroyMatch(match);
  }
  if (matches.empty()) return;
  OnDestroyLastFoundMatches();
  if (root->boardAudioLibrary) root->boardAudioLibrary->ReproduceComboClip(root->ScoreMultiplier() - 1);
  TryCheckStableBoard();
}

// The points of a match are shown where its last tile came to rest.
void Match3Logic::AnnouncePointsOf(const MatchesFinder::Group& match) {
  int points = 0;
  AbstractTile* lastToRest = nullptr;
  for (const Ref<AbstractTile>& tile : match) {
    if (!tile) continue;
    points += root->CalculateNewPoints(tile->numPoints);
    if (!lastToRest || tile->timeStoppedMoving > lastToRest->timeStoppedMoving) lastToRest = tile.Get();
  }
  if (lastToRest) OnPointsObtained(*lastToRest, points, lastToRest->tileColor);
}

// ---- Boards ----

void Match3Logic::EnterBoard() {
  isBoardWon = isBoardDone = false;
  if (AbstractLoseCondition* lose = root->LoseCondition())
    lose->OnLoseChecked.Subscribe(this, &Match3Logic::OnLoseChecked);
  if (AbstractWinCondition* goals = root->WinConditions())
    goals->OnWinChecked.Subscribe(this, &Match3Logic::BoardWon);
  for (IEnginePart* part : root->Parts()) part->BoardLoaded();
}

void Match3Logic::LeaveBoard() {
  if (AbstractLoseCondition* lose = root->LoseCondition())
    lose->OnLoseChecked.Unsubscribe(this, &Match3Logic::OnLoseChecked);
  if (AbstractWinCondition* goals = root->WinConditions())
    goals->OnWinChecked.Unsubscribe(this, &Match3Logic::BoardWon);
  // From the second board on, a swap that comes to nothing is no unrest: only what play destroys is.
  AbstractTile::OnTileMovingChanged.Unsubscribe(this, &Match3Logic::OnTileMovingChanged);
  tileSpawners.clear();
}

// The last move that still meets the goals loses nothing.
void Match3Logic::OnLoseChecked() {
  if (!isBoardWon) ChangeStateToLoseConditionReached();
}

void Match3Logic::BoardWon() {
  if (isBoardWon) return;
  isBoardWon = true;
  LetPlayerSwap(false);
  const Board& board = *root->ActiveBoard();
  const bool isLastBoard = board.levelPosition + 1 == static_cast<int>(root->gameLoader->Boards().size());
  if (isLastBoard) return ChangeStateToWinGame();
  // The move that met the goals may have been the last one; that is for the next board to judge.
  if (AbstractLoseCondition* lose = root->LoseCondition()) lose->WasWon();
  Start(EndBoardWhenStable());
}

void Match3Logic::EndBoard() {
  if (!std::exchange(isBoardDone, true)) OnBoardDone();
}

Routine Match3Logic::EndBoardWhenStable() {
  while (IsPaused() || !IsBoardStable()) co_await NextFrame();
  EndBoard();
  isMatch3EngineGameStarted = false;
  OnEndBoard();
}

void Match3Logic::LetPlayerSwap(bool on) { noSwaps = on ? Hold() : Hold(LevelHolds::tileInput, this); }

}  // namespace qv
