#pragma once

#include "board/IMatchEngine.h"
#include "core/Singleton.h"

namespace qv {

class AbstractLoseCondition;
class AbstractMatch3Loader;
class AbstractWinCondition;
class BoardAnimations;
class BoardData;
class BoardShuffleController;
class HintsController;
class Match3Configuration;
class Match3Logic;
class Match3TurnDirector;
class PossibleMatchesController;
class ProbabilisticSpawnController;
class TileSpawnerController;

// Counts the level's points; see levelflow.
class IScoreSystem {
 public:
  virtual ~IScoreSystem() = default;
  virtual void InitComponent() = 0;
  virtual int CalculateNewPoints(int basePoints, bool applyMultiplier) const = 0;
  virtual int Multiplier() const = 0;
  virtual int Score() const = 0;
};

// A part of the engine that the root makes ready at the start of a level, in the order in which the parts stand below it.
class IEnginePart {
 public:
  virtual ~IEnginePart() = default;
  virtual void InitComponent() = 0;
};

// The root of the match engine in a level. Its parts sit on the same object or below it; whoever needs one finds it here.
// It also answers the board's questions to the engine.
class Match3Manager : public Singleton<Match3Manager>, public IMatchEngine {
 public:
  static void Describe(ClassDescription& is);

  // The level's interface is ready for the next board.
  void LaunchOnLevelUIInitialized() { OnLevelUIInitialized(); }

  void WhenCreated() override;
  void ReleaseInstance() override;

  // Makes all parts ready in their fixed order, then starts to load the level.
  void InitComponent();

  // ---- The board that is played ----
  Board* ActiveBoard() const;
  Match3BoardRenderer* BoardRenderer() const;
  BoardData* GetBoardData() const;
  AbstractWinCondition* WinConditions() const;
  AbstractLoseCondition* LoseCondition() const;

  // ---- The parts; all but the interfaces are there after InitComponent ----
  Ref<Match3Configuration> configuration;
  Ref<AbstractMatch3Loader> gameLoader;
  Ref<Match3Logic> logic;
  Ref<Match3TurnDirector> match3TurnDirector;
  Ref<BoardAnimations> boardAnimations;
  Ref<ProbabilisticSpawnController> probabilisticSpawnController;
  Ref<PossibleMatchesController> matchesController;
  Ref<BoardShuffleController> boardShuffleController;
  Ref<HintsController> hintsController;
  Ref<TileSpawnerController> tileSpawnerController;
  IScoreSystem* scoreSystem = nullptr;

  // Parent of the boards, and of short-lived effects.
  Ref<SceneObject> boardVisualContainer;
  Ref<SceneObject> fxPool;

  // ---- For the board: see IMatchEngine ----
  void NewTileCreated(AbstractTile& tile) override;
  void NewDestroyTile(AbstractTile& tile) override;
  bool IsPlayRunning() const override;
  bool IsBoardPostShuffleStabilizing() const override;
  Match3BoardRenderer* ActiveBoardRenderer() const override { return BoardRenderer(); }
  int GetRandomTileColorSlot() override;
  int CalculateNewPoints(int points) const override;
  void ShowPoints(AbstractTile& tile, int points) override;
  void SpawnerChanged(Match3BoardPiece& piece, bool isSpawner) override;
  void BoardNeedsCheck() override;
  void BoardInitialized(class Board& board) override;
};

}  // namespace qv
