#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/BoardColorIslandsSeparator.h"
#include "platform/base/Hold.h"

namespace qv {

class ParticleSystem;

// Keeps a board playable. When a board has been filled, removes its matches and ensures that there is a
// possible move. During play, reshuffles a stable board without a possible move: its tiles shrink, change
// places and grow back, and matches are removed as on a new board.
//
// To prevent reshuffles, take a Hold on LevelHolds::reshuffle.
class BoardShuffleController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // Raised before tiles change places. To delay the reshuffle, e.g. for an animation, take a Hold on
  // actionsBeforeShuffle.
  inline static Event<> OnBoardShuffleRequired;
  // Raised when matches have been removed and, if possible, a move has been made available.
  inline static Event<> OnBoardPreparedToWork;
  inline static Event<> OnBoardShuffleFinished;
  // Raised right after OnBoardShuffleFinished. The argument is true if the board now has a possible move.
  inline static Event<bool> OnBoardShuffleWithMatch;
  // Raised when the board has been reshuffled maxConsecutiveShuffles times without a move by the player. This
  // allows the UI to inform the player. After that, the board is only reshuffled again once something on it
  // has moved.
  inline static Event<> OnBoardShuffleFailed;

  inline static HoldCounter actionsBeforeShuffle{"actions before reshuffle"};

  Ref<SceneObject> prefabEffectReshuffle;
  float tweensDuration = 0.5f;  // seconds for the tiles to shrink, and again to grow
  int maxConsecutiveShuffles = 5;

  void InitComponent() override;
  // In the next frame, removes the matches from a newly filled board and ensures a possible move.
  void TryUndoMatchesAndEnsurePossibleMatch();

  static bool IsBoardReshuffling() { return reshuffling.IsHeld(); }
  // True while matches are being removed and, if necessary, a possible move is being created.
  static bool IsBoardPostShuffleStabilizing() { return stabilizing.IsHeld(); }

 private:
  void HandleOnStableBoard();
  Routine DoPossibleMatchesCheck();
  bool MayShuffle() const;

  Routine Reshuffle();
  void CollectPiecesToReshuffle();
  Routine HideTiles();
  void SwitchTilesRandomly();
  Routine ShowHiddenTiles();
  ParticleSystem* SpawnEffect();

  Routine PrepareNewBoard();
  void UndoMatchesAndEnsurePossibleMatch(bool isBoardSetup);

  inline static HoldCounter reshuffling{"reshuffling"};
  inline static HoldCounter stabilizing{"settling after a reshuffle"};

  Ref<Match3Manager> root;
  BoardColorIslandsSeparator colorIslands;
  RoutineRef possibleMatchesCheck;
  std::vector<Ref<Match3BoardPiece>> piecesToReshuffle;
  int consecutiveShuffles = 0;  // since the player's last move
  Hold shuffleHasFailed;
};

}  // namespace qv
