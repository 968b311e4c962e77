#pragma once

#include <memory>
#include <vector>

#include "core/FSM.h"
#include "engine/flow/StableBoardWatch.h"
#include "engine/matching/MatchesFinder.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;
class Board;
class Match3BoardPiece;
class Match3Manager;
class TileSpawnRule;
struct LevelStates;

// The match engine of one level: a state machine that takes the level from loading to its end, the code that
// destroys matches, and the watch that reports when the board has settled. Other code subscribes to its
// events. The states are in flow/states, and engine/README.md follows one move through the engine.
class Match3Logic : public Component {
 public:
  static void Describe(ClassDescription& is);

  Match3Logic();
  ~Match3Logic() override;

  // ---- Loading, showing, playing ----
  inline static Event<> OnLevelPreLoaded;
  inline static Event<> OnLevelLoaded;
  inline static Event<const std::string&> OnLevelLoadFailed;  // the reason
  inline static Event<float, float> OnShowBoard;              // delay and duration in seconds
  inline static Event<> OnShowObjectivePanel;
  inline static Event<int> OnStartGame;  // the board's index
  inline static Event<bool> OnPauseGame;
  inline static Event<float, float> OnHideBoard;  // delay and duration in seconds
  // ---- Matches and stability ----
  inline static Event<> OnStableBoard;
  inline static Event<> OnUnstableBoard;
  // Raised before the tiles of the group are destroyed.
  inline static Event<const MatchesFinder::Group&> OnDestroyMatch;
  inline static Event<AbstractTile&, int, int> OnPointsObtained;  // the scoring tile, points, colour
  inline static Event<> OnDestroyLastFoundMatches;
  inline static Event<> OnTileSpawnersMoved;
  // ---- The end of a board or of the level ----
  // Raised once when the active board is over: either it has been won and has settled, or the level is lost.
  // Comes before OnEndBoard, OnWinGame, OnLoseGame and, when a won board becomes stable, OnStableBoard. See
  // "When a board is done" in engine/README.md.
  inline static Event<> OnBoardDone;
  inline static Event<> OnLoseConditionReached;
  inline static Event<> OnLoseConditionReachedSolved;
  inline static Event<> OnEndBoard;
  inline static Event<> OnTryToWinGame;
  inline static Event<> OnWinGame;
  inline static Event<> OnLoseGame;
  inline static Event<> OnFreeFall;
  inline static Event<int> OnFreeFallPieceCreated;  // the points for the new power tile
  inline static Event<> OnFreeFallFinished;
  inline static Event<int> OnCurrentBoardCleaned;  // the board's index
  inline static Event<int> OnNextBoardLoaded;      // the board's index

  // Called once, before anything else.
  void InitComponents(Match3Manager& root);

  // ---- State changes ----
  void ChangeStateToLoadLevel();
  void ChangeStateToShowBoard(float delayedTime, float durationTime);
  void ChangeStateToShowObjective();
  void ChangeStateToStarGame();
  void ChangeStateToPlaying();
  // Does nothing unless the level is being played.
  void ChangeStateToGamePausedMatch3();
  // Returns to the state before the pause. Does nothing if the level is not paused.
  void ResumeFromPause();
  // If the player has paused while the last move is being evaluated, the state only changes after the pause.
  void ChangeStateToLoseConditionReached();
  void ChangeStateToWinGame();
  // Wins the level at the end of the frame, unless an effect that celebrates the last match is still playing.
  void CheckLastMatchEffectLaunched() { Start(WinUnlessCelebrating()); }
  void ChangeStateToLoseGame();
  void ChangeStateToFreeFall();
  void ChangeStateToHideBoard(float delayedTime, float durationTime);
  void ChangeStateToCleanBoard();
  void ChangeStateToLoadNextBoard();

  bool IsPlaying() const;
  bool IsPaused() const;
  bool IsFreeFall() const;
  // For code that follows the level's states; see states/LevelStates.h.
  FSM& StateMachine() const { return *fsm; }
  const LevelStates& States() const { return *states; }

  // ---- Board stability ----
  bool IsBoardStable() const { return isBoardStable; }
  void SetIsBoardStable(bool on);
  // Watches the board until it has been still for a while, then reports it as stable. Does nothing if a watch
  // is already running.
  void TryCheckStableBoard() { stableBoardWatch.Begin(); }
  bool IsCheckingStableBoard() const { return stableBoardWatch.IsRunning(); }
  // Lets the next call of TryCheckStableBoard start a new watch. The current watch still reports its result.
  void StopCheckStableBoard() { stableBoardWatch.Detach(); }
  // Blocks new swaps until the board is stable. Call this if code needs a stable board before it can act.
  // Otherwise, a player who keeps swapping while tiles fall could delay it indefinitely.
  void BlockSwapsUntilStable();
  // Marks the board as unstable and watches it, so that OnStableBoard is raised again once the board has
  // settled.
  void AskForStableBoard() {
    SetIsBoardStable(false);
    TryCheckStableBoard();
  }

  // ---- Matches ----
  // Searches the active board for matches.
  bool FindMatches();
  // Destroys the matches found by the last search.
  void DestroyLastFoundMatches();
  MatchesFinder& Finder() { return matchesFinder; }
  // Whether the active board has a hole at this position, or no piece at all.
  bool IsBoardPieceEmpty(int row, int column) const;

  // ---- For the level's states ----
  Match3Manager& Root() const { return *root; }
  // Subscribes to the active board's win and lose conditions, and calls BoardLoaded on all parts of the
  // engine.
  void EnterBoard();
  void LeaveBoard();
  // Called when the board's goals are met. Continues with the next board, or ends the level.
  void BoardWon();
  bool IsBoardWon() const { return isBoardWon; }
  // Raises OnBoardDone, but only once for each board.
  void EndBoard();
  // Allows or prevents swaps. The player may only swap tiles between the start and the end of a board.
  void LetPlayerSwap(bool on);

  // True from the start of a board until it is paused or over.
  bool IsMatch3EngineGameStarted() const { return isMatch3EngineGameStarted; }
  void SetIsMatch3EngineGameStarted(bool on) { isMatch3EngineGameStarted = on; }
  // True once the level has been loaded.
  bool IsMatch3EngineInitialized() const { return isMatch3EngineInitialized; }
  void SetIsMatch3EngineInitialized(bool on) { isMatch3EngineInitialized = on; }

  // The pieces of the active board that spawn new tiles.
  std::vector<Ref<Match3BoardPiece>> tileSpawners;
  // Spawn rules for the initial tiles of a board. They take precedence over the rules of its pieces.
  std::vector<std::shared_ptr<TileSpawnRule>> immediateSpawnList;

 private:
  void OnTileMovingChanged(AbstractTile& tile);
  void HandleOnSpawnedTile(AbstractTile&) { AskForStableBoard(); }
  void OnLoseChecked();
  void AnnouncePointsOf(const MatchesFinder::Group& match);
  Routine ChangeStateAfterPause(FSM::FSMState* state);
  Routine WinUnlessCelebrating();
  Routine EndBoardWhenStable();
  Routine ReleaseAfterNextFrame(Hold hold);

  Ref<Match3Manager> root;
  Ref<FSM> fsm;
  std::unique_ptr<LevelStates> states;
  MatchesFinder matchesFinder;
  StableBoardWatch stableBoardWatch{*this};
  Hold noSwaps, noSwapsUntilStable;
  bool isBoardStable = false;
  bool isBoardWon = false;
  bool isBoardDone = false;
  bool isMatch3EngineGameStarted = false;
  bool isMatch3EngineInitialized = false;
};

}  // namespace qv
