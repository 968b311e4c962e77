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

// A part of the engine that the root makes ready: once at the start of the level, and again for each of its
// boards. The parts come in the order in which they stand on the root's object and below it.
class IEnginePart {
 public:
  virtual ~IEnginePart() = default;
  virtual void InitComponent() = 0;
  // A board has been set up and is the one that is played from now on.
  virtual void BoardLoaded() {}
};

// Counts the level's points; see levelflow.
class IScoreSystem : public IEnginePart {
 public:
  virtual int CalculateNewPoints(int basePoints, bool applyMultiplier) const = 0;
  virtual int Multiplier() const = 0;
  virtual int Score() const = 0;
};

// The root of the match engine in a level. Its parts sit on the same object or below it; whoever needs one
// finds it here. It also answers the board's questions to the engine.
class Match3Manager : public Singleton<Match3Manager>, public IMatchEngine {
 public:
  static void Describe(ClassDescription& is);

  // The level's interface is ready for the next board.
  void LaunchOnLevelUIInitialized() { OnLevelUIInitialized(); }

  void WhenCreated() override;
  void WhenStarted() override;

  // Makes all parts ready, then starts to load the level.
  void InitComponent();
  std::vector<IEnginePart*> Parts() const;

  // ---- The board that is played; null as long as there is none ----
  Board* ActiveBoard() const;
  Match3BoardRenderer* BoardRenderer() const;
  BoardData* GetBoardData() const;
  AbstractWinCondition* WinConditions() const;
  AbstractLoseCondition* LoseCondition() const;

  // ---- Set by content ----
  // The engine makes itself ready; otherwise the level's flow does so.
  bool isAutoInit = false;
  // The longest side of a board, in pieces, that the camera shows as a whole.
  int maxBoardSize = 9;
  // Parent of the boards, and of short-lived effects.
  Ref<SceneObject> boardVisualContainer;
  Ref<SceneObject> fxPool;
  Ref<Camera> gameCamera;
  // Shows the scenery around the board, which sets it.
  Ref<Camera> layoutCamera;

  // ---- The parts; content may name them, the others are looked for ----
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

  // ---- Questions to the parts ----
  int ScoreMultiplier() const { return scoreSystem ? scoreSystem->Multiplier() : 1; }
  bool IsBoardReshuffling() const;

  // ---- For the board: see IMatchEngine ----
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
