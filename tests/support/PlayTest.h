#pragma once

#include <deque>
#include <string>
#include <vector>

#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/gravity/GravityStepsController.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

// Moves that the test counts itself.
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

// A goal that is met when the test says so.
class TestGoal : public AbstractWinCondition {
 public:
  bool Check() override { return isMet; }
  float CalculateObjectiveProgress() const override { return isMet ? 1 : 0; }

  bool isMet = false;
};

class TestLoader : public AbstractMatch3Loader {
 public:
  std::function<void()> load;

 protected:
  Routine LoadLevel() override {
    co_await NextFrame();
    load();
  }

 public:
  using AbstractMatch3Loader::AddBoard;
  using AbstractMatch3Loader::loadError;
};

// A whole match engine that plays boards given as pictures: see TextBoard.
class PlayTest : public TestWorld {
 protected:
  // Loads a level of these boards, shows the first one and starts play.
  void Play(const std::vector<std::string>& pictures) {
    Load(pictures);
    StepUntil([this] { return logic->IsMatch3EngineInitialized(); });
    logic->ChangeStateToShowBoard(0, 1);
    logic->ChangeStateToStarGame();
  }
  void Play(const std::string& picture) { Play(std::vector{picture}); }

  void Load(const std::vector<std::string>& pictures) {
    SceneObject& object = world.NewObject("Match3Engine");
    root = object.Add<Match3Manager>();
    logic = object.Add<Match3Logic>();
    object.Add<Match3Configuration>();
    object.Add<Match3TurnDirector>();
    object.Add<GravityStepsController>();
    swaps = object.Add<BoardAnimations>();
    swaps->isQVAnimations = true;
    auto& loader = object.Add<TestLoader>();
    loader.load = [this, pictures, &loader] {
      for (const std::string& picture : pictures) loader.AddBoard(AddBoard(picture).Root());
    };
    if (prepareEngine) prepareEngine(object);
    root->InitComponent();
  }

  // The player swaps the tile of this place with the one beside it.
  bool Swap(int row, int column, TileMoveDirection direction) {
    return swaps->TryToMoveTile(Board().Tile(row, column), direction);
  }

  // Lets the board come to rest after something has happened.
  void Settle() {
    Step();
    StepUntil([this] { return logic->IsBoardStable(); });
  }

  // The board that is played.
  TextBoard& Board() {
    return *std::find_if(boards.begin(), boards.end(),
                         [this](TextBoard& board) { return &board.Root() == root->ActiveBoard(); });
  }
  TestGoal& Goal() { return dynamic_cast<TestGoal&>(*root->WinConditions()); }
  TestMoves& Moves() { return dynamic_cast<TestMoves&>(*root->LoseCondition()); }

  std::function<void(SceneObject& engine)> prepareEngine;
  std::function<void(SceneObject& tileTemplate)> eachTileTemplate;
  Ref<Match3Manager> root;
  Ref<Match3Logic> logic;
  Ref<BoardAnimations> swaps;

 private:
  TextBoard& AddBoard(const std::string& picture) {
    TextBoard::Setup setup;
    setup.isStarted = false;
    setup.eachTileTemplate = [this](SceneObject& tile) {
      tile.Add<TileGravityController>();
      if (eachTileTemplate) eachTileTemplate(tile);
    };
    setup.beforeStart = [this](SceneObject& board) {
      world.NewObject("Goal", &board).Add<TestGoal>();
      world.NewObject("Moves", &board).Add<TestMoves>();
      board.Find<qv::Board>()->levelPosition = static_cast<int>(boards.size());
    };
    return boards.emplace_back(world, picture, setup);
  }

  std::deque<TextBoard> boards;
};

}  // namespace qv
