#pragma once

#include <vector>

#include "board/IMatchEngine.h"
#include "core/Singleton.h"

namespace qv {

class AbstractLoseCondition;
class AbstractMatch3Loader;
class AbstractWinCondition;
class BoardAnimations;
class BoardData;
class BoardShuffleController;
class Camera;
class HintsController;
class Match3BoardAudioLibrary;
class Match3Configuration;
class Match3Logic;
class Match3TurnDirector;
class PossibleMatchesController;
class ProbabilisticSpawnController;
class TileSpawnerController;

// A part of the engine. It is initialised once at the start of the level, and BoardLoaded is called for each
// board. The parts are called in the order in which they appear on Match3Manager's object and below it.
class IEnginePart {
 public:
  virtual ~IEnginePart() = default;
  virtual void InitComponent() = 0;
  // Called when a board has been set up and is about to be played.
  virtual void BoardLoaded() {}
};

// Counts the level's points. Implemented in levelflow.
class IScoreSystem : public IEnginePart {
 public:
  virtual int CalculateNewPoints(int basePoints, bool applyMultiplier) const = 0;
  virtual int Multiplier() const = 0;
  virtual int Score() const = 0;
};

// The root of the match engine in a level. The parts of the engine are on the same object or below it, and
// can be accessed here. Also implements IMatchEngine for the board.
class Match3Manager : public Singleton<Match3Manager>, public IMatchEngine {
 public:
  static void Describe(ClassDescription& is);

  // Called when the level's UI is ready for the next board.
  void LaunchOnLevelUIInitialized() { OnLevelUIInitialized(); }

  void WhenCreated() override;
  void WhenStarted() override;

  // Initialises all parts, then starts to load the level.
  void InitComponent();
  std::vector<IEnginePart*> Parts() const;

  // ---- The board being played; null if there is none ----
  Board* ActiveBoard() const;
  Match3BoardRenderer* BoardRenderer() const;
  BoardData* GetBoardData() const;
  AbstractWinCondition* WinConditions() const;
  AbstractLoseCondition* LoseCondition() const;

  // ---- Set by content ----
  // If true, the engine initialises itself. Otherwise, the level flow calls InitComponent.
  bool isAutoInit = false;
  // The longest side of a board, in pieces, that the camera shows completely.
  int maxBoardSize = 9;
  // Parents of the boards and of short-lived effects.
  Ref<SceneObject> boardVisualContainer;
  Ref<SceneObject> fxPool;
  Ref<Camera> gameCamera;
  // Renders the scenery around the board. Set by the scenery.
  Ref<Camera> layoutCamera;

  // ---- The parts; those that content does not set are found automatically ----
  Ref<Match3Configuration> configuration;
  Ref<AbstractMatch3Loader> gameLoader;
  Ref<Match3Logic> logic;
  Ref<Match3TurnDirector> match3TurnDirector;
  Ref<BoardAnimations> boardAnimations;
  Ref<Match3BoardAudioLibrary> boardAudioLibrary;
  Ref<ProbabilisticSpawnController> probabilisticSpawnController;
  Ref<PossibleMatchesController> matchesController;
  Ref<BoardShuffleController> boardShuffleController;
  Ref<HintsController> hintsController;
  Ref<TileSpawnerController> tileSpawnerController;
  IScoreSystem* scoreSystem = nullptr;

  // ---- Shortcuts to the parts ----
  int ScoreMultiplier() const { return scoreSystem ? scoreSystem->Multiplier() : 1; }
  bool IsBoardReshuffling() const;

  // ---- IMatchEngine ----
  void NewTileCreated(AbstractTile& tile) override;
  void NewDestroyTile(AbstractTile& tile) override;
  bool IsPlayRunning() const override;
  bool IsBoardPostShuffleStabilizing() const override;
  Match3BoardRenderer* ActiveBoardRenderer() const override { return BoardRenderer(); }
  int GetRandomTileColorSlot() override;
  int CalculateNewPoints(int points) const override;
  void ShowPoints(AbstractTile& tile, int points) override;
  std::vector<std::shared_ptr<TileSpawnRule>>& ImmediateSpawnList() override;
  void SpawnerChanged(Match3BoardPiece& piece, bool isSpawner) override;
  void BoardNeedsCheck() override;
  void BoardInitialized(Board& board) override;

 protected:
  void ReleaseInstance() override;

 private:
  void FindParts();
};

}  // namespace qv
