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

// The match engine of one level: a state machine that walks the level from loading to its end, the pass that
// destroys matches, and the watch that says when the board has settled. Everybody else follows its events.
// The states stand in flow/states, and engine/README.md follows one move through the engine.
class Match3Logic : public Component {
 public:
  static void Describe(ClassDescription& is);

  Match3Logic();
  ~Match3Logic() override;

  // ---- Loading, showing, playing ----
  inline static Event<> OnLevelPreLoaded;
  inline static Event<> OnLevelLoaded;
  inline static Event<const std::string&> OnLevelLoadFailed;  // why
  inline static Event<float, float> OnShowBoard;              // delay and duration in seconds
  inline static Event<> OnShowObjectivePanel;
  inline static Event<int> OnStartGame;  // the board's number
  inline static Event<bool> OnPauseGame;
  inline static Event<float, float> OnHideBoard;  // delay and duration in seconds
  // ---- Matches and calm ----
  inline static Event<> OnStableBoard;
  inline static Event<> OnUnstableBoard;
  inline static Event<const MatchesFinder::Group&> OnDestroyMatch;  // before the group is destroyed
  inline static Event<AbstractTile&, int, int> OnPointsObtained;    // the tile that scores, points, colour
  inline static Event<> OnDestroyLastFoundMatches;
  inline static Event<> OnTileSpawnersMoved;
  // ---- The end of a board or of the level ----
  // Nothing more is to be done on the active board: it was won and has settled, or the level is lost. Comes
  // before all the others, and before OnStableBoard; see "When a board is done" in the folder's page.
  inline static Event<> OnBoardDone;
  inline static Event<> OnLoseConditionReached;
  inline static Event<> OnLoseConditionReachedSolved;
  inline static Event<> OnEndBoard;
  inline static Event<> OnTryToWinGame;
  inline static Event<> OnWinGame;
  inline static Event<> OnLoseGame;
  inline static Event<> OnFreeFall;
  inline static Event<int> OnFreeFallPieceCreated;  // points
  inline static Event<> OnFreeFallFinished;
  inline static Event<int> OnCurrentBoardCleaned;  // the board's number
  inline static Event<int> OnNextBoardLoaded;      // the board's number

  // Once, before anything else.
  void InitComponents(Match3Manager& root);

  // ---- Where the level goes next ----
  void ChangeStateToLoadLevel();
  void ChangeStateToShowBoard(float delayedTime, float durationTime);
  void ChangeStateToShowObjective();
  void ChangeStateToStarGame();
  void ChangeStateToPlaying();
  // Only play can be paused.
  void ChangeStateToGamePausedMatch3();
  // Goes on with what was interrupted by the pause; nothing happens when there is none.
  void ResumeFromPause();
  // The last move may be judged when the player has just paused. Then play goes on first.
  void ChangeStateToLoseConditionReached();
  void ChangeStateToWinGame();
  // Wins at the end of the frame, unless the last match is still being celebrated.
  void CheckLastMatchEffectLaunched() { Start(WinUnlessCelebrating()); }
  void ChangeStateToLoseGame();
  void ChangeStateToFreeFall();
  void ChangeStateToHideBoard(float delayedTime, float durationTime);
  void ChangeStateToCleanBoard();
  void ChangeStateToLoadNextBoard();

  bool IsPlaying() const;
  bool IsPaused() const;
  bool IsFreeFall() const;
  // For those who follow the level from state to state; see states/LevelStates.h.
  FSM& StateMachine() const { return *fsm; }
  const LevelStates& States() const { return *states; }

  // ---- The board's calm ----
  bool IsBoardStable() const { return isBoardStable; }
  void SetIsBoardStable(bool on);
  // Watches until the board has been still for a while, then says so. Harmless while it watches already.
  void TryCheckStableBoard() { stableBoardWatch.Begin(); }
  bool IsCheckingStableBoard() const { return stableBoardWatch.IsRunning(); }
  // The next try watches anew; a report that is on its way still comes.
  void StopCheckStableBoard() { stableBoardWatch.LetGo(); }
  // For those who wait for the calm to act: the player begins no further swap until then. A quick one, who
  // goes on while tiles fall, would put them off move after move.
  void LetBoardSettle();
  // For those who need a fresh report: forgets that the board is stable and watches again.
  void AskForStableBoard() {
    SetIsBoardStable(false);
    TryCheckStableBoard();
  }

  // ---- Matches ----
  // Searches the active board for matches.
  bool FindMatches();
  // Destroys what the match finder has found last.
  void DestroyLastFoundMatches();
  MatchesFinder& Finder() { return matchesFinder; }
  // The active board has a hole there, or no piece at all.
  bool IsBoardPieceEmpty(int row, int column) const;

  // ---- For the states of the level ----
  Match3Manager& Root() const { return *root; }
  // Hears when the active board is won or lost, and makes the engine's parts ready for it.
  void EnterBoard();
  void LeaveBoard();
  // The board's goals are met: on to the next board, or to the end of the level.
  void BoardWon();
  bool IsBoardWon() const { return isBoardWon; }
  // Says that the board is done, once.
  void EndBoard();
  // The player swaps tiles only between a board's start and its end.
  void LetPlayerSwap(bool on);

  // True while play runs: from a board's start until its pause or end.
  bool IsMatch3EngineGameStarted() const { return isMatch3EngineGameStarted; }
  void SetIsMatch3EngineGameStarted(bool on) { isMatch3EngineGameStarted = on; }
  // True once the level is loaded.
  bool IsMatch3EngineInitialized() const { return isMatch3EngineInitialized; }
  void SetIsMatch3EngineInitialized(bool on) { isMatch3EngineInitialized = on; }

  // The pieces of the active board that bring new tiles.
  std::vector<Ref<Match3BoardPiece>> tileSpawners;
  // Rules for the first tiles of a board, which go before those of its pieces.
  std::vector<std::shared_ptr<TileSpawnRule>> immediateSpawnList;

 private:
  void OnTileMovingChanged(AbstractTile& tile);
  void HandleOnSpawnedTile(AbstractTile&) { AskForStableBoard(); }
  void OnLoseChecked();
  void AnnouncePointsOf(const MatchesFinder::Group& match);
  Routine ChangeStateAfterPause(FSM::FSMState* state);
  Routine WinUnlessCelebrating();
  Routine EndBoardWhenStable();
  Routine GiveBackAfterNextFrame(Hold hold);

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
