#pragma once

#include <memory>
#include <vector>

#include "core/FSM.h"
#include "engine/matching/MatchesFinder.h"

namespace qv {

class Board;
class Match3BoardPiece;

// The match engine of one level: a state machine that walks the level from loading to its end, the pass that destroys
// matches, and the watch that says when the board has settled. Everybody else follows its events.
class Match3Logic : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Loading, showing, playing ----
  inline static Event<> OnLevelPreLoaded;
  inline static Event<> OnLevelLoaded;
  inline static Event<float, float> OnShowBoard;  // delay and duration in seconds
  inline static Event<> OnShowObjectivePanel;
  inline static Event<int> OnStartGame;  // the board's number
  inline static Event<bool> OnPauseGame;
  inline static Event<float, float> OnHideBoard;
  // ---- Matches and calm ----
  inline static Event<> OnStableBoard;
  inline static Event<> OnUnstableBoard;
  inline static Event<MatchesFinder::Group&> OnDestroyMatch;    // before the group is destroyed
  inline static Event<AbstractTile&, int, int> OnPointsObtained;  // the tile that scores, points, colour
  inline static Event<> OnDestroyLastFoundMatches;
  inline static Event<> OnTileSpawnersMoved;
  // ---- The end of a board or of the level ----
  inline static Event<> OnLoseConditionReached;
  inline static Event<> OnLoseConditionReachedSolved;
  inline static Event<> OnEndBoard;
  inline static Event<> OnTryToWinGame;
  inline static Event<> OnWinGame;
  inline static Event<> OnLoseGame;
  inline static Event<> OnFreeFall;
  inline static Event<int> OnFreeFallPieceCreated;
  inline static Event<> OnFreeFallFinished;
  inline static Event<int> OnCurrentBoardCleaned;
  inline static Event<int> OnNextBoardLoaded;
  // The level could not be loaded, and why.
  inline static Event<const std::string&> OnLevelLoadFailed;

  void InitComponents();

  // ---- What others ask for ----
  void ChangeStateToLoadLevel();
  void ChangeStateToShowBoard(float delayedTime, float durationTime);
  void ChangeStateToShowObjective();
  void ChangeStateToStarGame();
  void ChangeStateToPlaying();
  void ChangeStateToGamePausedMatch3();
  // Goes on with what was interrupted by the pause; nothing happens when there is none.
  void ResumeFromPause();
  void ChangeStateToLoseConditionReached();
  void ChangeStateToWinGame();
  void ChangeStateToLoseGame();
  void ChangeStateToFreeFall();
  void ChangeStateToHideBoard(float delayedTime, float durationTime);
  void ChangeStateToCleanBoard();
  void ChangeStateToLoadNextBoard();
  bool IsPlaying() const;
  bool IsFreeFall() const;

  // ---- The board's calm ----
  bool IsBoardStable() const { return isBoardStable; }
  void SetIsBoardStable(bool on);
  // Watches until the board has been still for a while, then says so. Harmless while it watches already.
  void TryCheckStableBoard();
  // For those who need a fresh report: forgets that the board is stable and watches again.
  void AskForStableBoard() {
    SetIsBoardStable(false);
    TryCheckStableBoard();
  }

  // Destroys what the match finder has found last.
  void DestroyLastFoundMatches();
  MatchesFinder& Finder() { return matchesFinder; }

  // True while play runs: from a board's start until its pause or end.
  bool IsMatch3EngineGameStarted() const { return isMatch3EngineGameStarted; }
  void SetIsMatch3EngineGameStarted(bool on) { isMatch3EngineGameStarted = on; }
  bool IsMatch3EngineInitialized() const { return isMatch3EngineInitialized; }

  // The pieces of the active board that bring new tiles.
  std::vector<Ref<Match3BoardPiece>> tileSpawners;

 private:
  MatchesFinder matchesFinder;
  bool isBoardStable = false;
  bool isMatch3EngineGameStarted = false;
  bool isMatch3EngineInitialized = false;
};

}  // namespace qv
