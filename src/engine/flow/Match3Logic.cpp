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

// ---- State changes ----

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

// ---- Board stability ----

void Match3Logic::SetIsBoardStable(bool on) {
  if (on == isBoardStable) return;
  isBoardStable = on;
  if (!on) return OnUnstableBoard();
  // Raise OnBoardDone first, so that code that acts on stable boards doesn't act on a finished one.
  if (isBoardWon) EndBoard();
  Start(ReleaseAfterNextFrame(std::move(noSwapsUntilStable)));
  OnStableBoard();
}

void Match3Logic::BlockSwapsUntilStable() {
  if (noSwapsUntilStable.IsHolding()) return;
  noSwapsUntilStable = Hold(LevelHolds::tileInput, this);
  // The board may still be marked as stable, for example while the points of a match are announced. In this
  // case, ask for another OnStableBoard, which also releases the hold.
  if (isBoardStable) AskForStableBoard();
}

// Releases the hold late, because most code that waits for a stable board only checks for it once per frame.
Routine Match3Logic::ReleaseAfterNextFrame(Hold hold) {
  co_await NextFrame();
  co_await EndOfFrame();
  hold.Release();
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
  // Copy the groups, because destroying tiles can start another search.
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

// The points of a match are displayed at the tile that came to rest last.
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
  // From the second board on, moving tiles alone do not make the board unstable. Matches and spawned tiles
  // still do, but a swap without a match does not.
  AbstractTile::OnTileMovingChanged.Unsubscribe(this, &Match3Logic::OnTileMovingChanged);
  tileSpawners.clear();
}

// If the last move meets the goals, the board is not lost.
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
  // The winning move may also have been the player's last one, so make sure that this board can no longer be
  // lost. The next board checks the remaining moves when it starts.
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
