#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/BoardColorIslandsSeparator.h"
#include "platform/base/Hold.h"

namespace qv {

class ParticleSystem;

// Keeps a board playable. A board that has just been filled is freed of ready matches and given a move. In
// play, a calm board without a move is reshuffled: its tiles shrink away, change places, are put right like
// those of a new board, and grow back.
//
// Whoever would be disturbed by that takes a Hold on LevelHolds::reshuffle.
class BoardShuffleController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // Tiles are about to change places. Whoever has something to show before takes a Hold on
  // actionsBeforeShuffle until it is done.
  inline static Event<> OnBoardShuffleRequired;
  // The board has no ready match any more, and a move.
  inline static Event<> OnBoardPreparedToWork;
  inline static Event<> OnBoardShuffleFinished;
  // Right after that: whether the board has a move now.
  inline static Event<bool> OnBoardShuffleWithMatch;
  // The board has been reshuffled again and again without a move of the player, who may want to give up. From
  // then on it is only reshuffled after something on it has moved.
  inline static Event<> OnBoardShuffleFailed;

  inline static HoldCounter actionsBeforeShuffle{"actions before reshuffle"};

  Ref<SceneObject> prefabEffectReshuffle;
  float tweensDuration = 0.5f;  // seconds that the tiles take to shrink, and to grow again
  int maxConsecutiveShuffles = 5;

  void InitComponent() override;
  // Puts a board right that has just been filled, in the next frame.
  void TryUndoMatchesAndEnsurePossibleMatch();

  static bool IsBoardReshuffling() { return reshuffling.IsHeld(); }
  // True while a board is being put right.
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
