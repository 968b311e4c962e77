#pragma once

#include <algorithm>
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/gravity/GravityStepsController.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/spawning/ProbabilisticSpawnController.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/spawning/TileSpawnerController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "support/TextBoard.h"

namespace qv {

// A number of moves that only the test changes.
class TestMoves : public AbstractLoseCondition {
 public:
  bool Check() override { return remaining < 1; }
  bool CountsMoves() const override { return true; }
  int RemainingMoves() const override { return remaining; }
  void SetRemainingMoves(int count) override { remaining = count; }
  int StartMoves() const override { return start; }
  void SetStartMoves(int count) override { start = count; }

  int remaining = 20;
  int start = 20;
};

// A goal that is met once the test sets isMet.
class TestGoal : public AbstractWinCondition {
 public:
  bool Check() override { return isMet; }
  float CalculateObjectiveProgress() const override { return isMet ? 1 : 0; }

  bool isMet = false;
};

class TestLoader : public AbstractMatch3Loader {
 public:
  using AbstractMatch3Loader::AddBoard;
  using AbstractMatch3Loader::loadError;

  std::function<void()> load;

 protected:
  Routine LoadLevel() override {
    co_await NextFrame();
    load();
  }
};

// A whole match engine for boards given as text (see TextBoard), without drawing and without the level's
// flow.
class TextLevel {
 public:
  // Changes that a test makes to the plain level.
  struct Setup {
    int colors = 5;
    std::function<void(SceneObject& engine)> eachEngine;
    std::function<void(SceneObject& tileTemplate)> eachTileTemplate;
    std::function<SceneObject&(int type)> tileTemplate;  // see TextBoard
    std::function<void(SceneObject& board)> eachBoard;   // called before the board is initialised
  };

  // Starts loading a level with these boards.
  TextLevel(World& world, const std::vector<std::string>& pictures, const Setup& setup) : world(world) {
    SceneObject& object = world.NewObject("Match3Engine");
    root = object.Add<Match3Manager>();
    logic = object.Add<Match3Logic>();
    object.Add<Match3Configuration>();
    object.Add<Match3TurnDirector>();
    object.Add<GravityStepsController>();
    object.Add<TileSpawnerController>();
    object.Add<ProbabilisticSpawnController>();
    swaps = object.Add<BoardAnimations>();
    swaps->isQVAnimations = true;
    loader = object.Add<TestLoader>();
    loader->load = [this, pictures, setup] {
      for (const std::string& picture : pictures) loader->AddBoard(AddBoard(picture, setup).Root());
    };
    if (setup.eachEngine) setup.eachEngine(object);
    root->InitComponent();
  }
  TextLevel(const TextLevel&) = delete;

  // Closes the level, as when the player leaves its scene.
  ~TextLevel() {
    if (root) root->Object().Destroy();
    if (root)
      for (TextBoard& board : boards) board.Root().Object().Destroy();
  }

  // Shows the loaded board and starts play.
  void Start() {
    logic->ChangeStateToShowBoard(0, 1);
    logic->ChangeStateToStarGame();
  }

  // Swaps the tile in this cell with its neighbour, as the player does.
  bool Swap(int row, int column, TileMoveDirection direction) {
    return swaps->TryToMoveTile(Board().Tile(row, column), direction);
  }

  // Returns the current board.
  TextBoard& Board() {
    return *std::find_if(boards.begin(), boards.end(),
                         [this](TextBoard& board) { return &board.Root() == root->ActiveBoard(); });
  }
  TestGoal& Goal() { return dynamic_cast<TestGoal&>(*root->WinConditions()); }
  TestMoves& Moves() { return dynamic_cast<TestMoves&>(*root->LoseCondition()); }

  Ref<Match3Manager> root;
  Ref<Match3Logic> logic;
  Ref<BoardAnimations> swaps;
  Ref<TestLoader> loader;

 private:
  TextBoard& AddBoard(const std::string& picture, const Setup& setup) {
    TextBoard::Setup plain;
    plain.isStarted = false;
    plain.colors = setup.colors;
    plain.tileTemplate = setup.tileTemplate;
    plain.eachTileTemplate = [&](SceneObject& tile) {
      tile.Add<TileGravityController>();
      if (setup.eachTileTemplate) setup.eachTileTemplate(tile);
    };
    plain.eachSpawner = [](SceneObject& piece) { piece.Add<TileSpawnerBehavior>(); };
    plain.beforeStart = [&](SceneObject& board) {
      world.NewObject("Goal", &board).Add<TestGoal>();
      world.NewObject("Moves", &board).Add<TestMoves>();
      board.Find<qv::Board>()->levelPosition = static_cast<int>(boards.size());
      if (setup.eachBoard) setup.eachBoard(board);
    };
    return boards.emplace_back(world, picture, plain);
  }

  World& world;
  std::deque<TextBoard> boards;
};

// Returns a full board of random tiles, with spawners in the top row.
inline std::string RandomBoard(int rows, int columns) {
  std::string picture;
  for (int row = 0; row < rows; ++row) {
    if (row) picture += " /";
    for (int column = 0; column < columns; ++column) picture += row ? " ?" : " ?s";
  }
  return picture;
}

}  // namespace qv
