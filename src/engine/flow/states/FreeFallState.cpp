/*
 * Plays the bonus sequence after a win as one coroutine that the state starts on entry. It first
 * triggers the power tiles already on the board, then converts the remaining moves into new ones
 * and triggers those too. Both phases pick random tiles from a list that is rebuilt each round,
 * because the board changes during every wait. The sequence ends with a last check for a stable
 * board, after which play counts as over.
 */
#include "engine/flow/states/FreeFallState.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

constexpr float SHORT_PAUSE = 0.25f;
constexpr float BETWEEN_TRIGGER_TILES = 0.7f;

// Returns the tiles that pass the test and can be triggered or replaced by a power tile.
template <class Test>
std::vector<AbstractTile*> DestructibleTiles(const BoardData& board, Test test) {
  std::vector<AbstractTile*> tiles = board.GetAllTilesInBoard();
  std::erase_if(tiles, [&](const AbstractTile* tile) {
    // Leaving out tiles that are already being destroyed prevents them from being picked a second
    // time.
    return tile->IsDestroying() || tile->outOfCamera || !tile->Can(TileAbility::BE_DESTROYED) || !test(*tile);
  });
  return tiles;
}

}  // namespace

void FreeFallState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Engine().LetPlayerSwap(false);
  noHints = Hold(LevelHolds::hints, &Engine());
  Begin(FreeFall());
  Match3Logic::OnFreeFall();
}

Routine FreeFallState::FreeFall() {
  freeFalling = true;
  co_await DestroyAllTriggerTiles();
  AbstractLoseCondition* moves = Root().LoseCondition();
  if (moves && moves->CountsMoves() && moves->RemainingMoves() > 0) {
    co_await TurnMovesIntoTriggerTiles(moves);
    co_await Seconds(SHORT_PAUSE);
    co_await DestroyAllTriggerTiles();
  }
  Engine().AskForStableBoard();
  co_await Match3Logic::OnStableBoard;
  Engine().SetIsMatch3EngineGameStarted(false);
  // Cleared before the event, so subscribers already see that the free fall is over.
  freeFalling = false;
  Match3Logic::OnFreeFallFinished();
}

// Destroys all power tiles, including any that are created in the process. Ends when there are none left and
// the board is stable.
Routine FreeFallState::DestroyAllTriggerTiles() {
  for (;;) {
    const auto triggers =
        DestructibleTiles(*Root().GetBoardData(), [](const AbstractTile& tile) { return tile.isTrigger; });
    // No power tile is left, but falling tiles may still form matches that create one. Only a
    // stable board ends the search; otherwise it looks again in the next frame.
    if (triggers.empty()) {
      co_await NextFrame();
      if (Engine().IsBoardStable()) co_return;
      continue;
    }
    // A reference rather than a pointer, because the tile may disappear during the pause that
    // follows.
    Ref<AbstractTile> chosen = Engine().GetWorld().random.Pick(triggers);
    if (std::exchange(isPauseDue, false)) co_await Seconds(SHORT_PAUSE);
    // Runs separately, so a tile that is still moving does not delay the next one.
    if (chosen) Engine().Start(DestroyOnceAtRest(chosen));
    // Marks the board as unstable right away, so the loop cannot end before the chosen tile has
    // had its effect.
    Engine().AskForStableBoard();
    co_await Seconds(BETWEEN_TRIGGER_TILES);
  }
}

Routine FreeFallState::DestroyOnceAtRest(Ref<AbstractTile> tile) {
  while (tile && tile->IsMoving()) co_await NextFrame();
  if (tile) tile->Destroy();
}

Routine FreeFallState::TurnMovesIntoTriggerTiles(Ref<AbstractLoseCondition> moves) {
  // FreeFall makes its own short pause after this phase, so the next round of triggering must not
  // add another.
  isPauseDue = false;
  const Match3Configuration& tuning = *Root().configuration;
  const float shortest = tuning.reductionTimeForEachSpawn;
  const float longest = tuning.initialTimeBetweenSpawnPieces;
  float wait = longest;
  while (moves && moves->RemainingMoves() > 0) {
    co_await Seconds(wait);
    // The wait shrinks by one step per move until it reaches the lower limit. With a longest wait
    // of 0.5 and a step of 0.1, the waits are 0.5, 0.4, 0.3, 0.2, 0.1 and then stay at 0.1. The
    // min keeps the limits of clamp in order if the step exceeds the longest wait.
    wait = std::clamp(wait - tuning.reductionTimeForEachSpawn, std::min(shortest, longest), longest);
    const auto ordinary = DestructibleTiles(*Root().GetBoardData(), [](const AbstractTile& tile) {
      return tile.tileType == TileKind::NORMAL && !tile.IsMoving();
    });
    // The move is used up even if there is no tile to convert, which guarantees that the loop
    // ends.
    moves->SetRemainingMoves(moves->RemainingMoves() - 1);
    if (ordinary.empty()) continue;
    SpawnTriggerTile(*Engine().GetWorld().random.Pick(ordinary)->BoardPiece());
    if (moves->RemainingMoves() > 0) Engine().TryCheckStableBoard();
  }
}

void FreeFallState::SpawnTriggerTile(AbstractBoardPiece& piece) {
  const Match3Configuration& tuning = *Root().configuration;
  if (tuning.TileTypesToSpawnInFreeFall.empty()) return;
  const int type = Engine().GetWorld().random.Pick(tuning.TileTypesToSpawnInFreeFall);
  // Fetched before spawning, while the piece still holds the tile to be replaced. If spawning
  // fails, this tile stays and there is neither sound nor score.
  AbstractTile& old = *piece.Tile();
  if (!Root().BoardRenderer()->SpawnSpecificTileAt(piece.BoardPosition(), type, old.tileColor)) return;
  old.RemoveAtOnce();
  if (Root().boardAudioLibrary) Root().boardAudioLibrary->ReproduceSFreeFallTileCreatedClip();
  Match3Logic::OnFreeFallPieceCreated(tuning.FreeFallPieceCreatedScore);
}

}  // namespace qv
