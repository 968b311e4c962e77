#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/LevelHolds.h"
#include "support/TestWorld.h"
#include "support/TextLevel.h"

namespace qv {

// Test fixture for playing on boards that are given as text; see TextLevel.
//
//   Play("1 2 1 / 3 1 3");
//   EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
//   Settle();
//   EXPECT_EQ(Board().Text(), BoardText("_ _ _ / 3 2 3"));
class PlayTest : public TestWorld {
 protected:
  // Loads a level with these boards, shows the first one and starts play.
  void Play(const std::vector<std::string>& pictures) {
    Load(pictures);
    if (!StepUntil([this] { return logic->IsMatch3EngineInitialized(); }))
      throw std::runtime_error("the level could not be loaded");
    level->Start();
  }
  void Play(const std::string& picture) { Play(std::vector{picture}); }

  void Load(const std::vector<std::string>& pictures) {
    level.emplace(world, pictures, setup);
    root = level->root;
    logic = level->logic;
    swaps = level->swaps;
  }

  // Closes the level, and checks that nothing of it remains.
  void EndLevel() {
    level.reset();
    Step();
    EXPECT_EQ(LevelHolds::Describe(), "");
    EXPECT_TRUE(AbstractTile::AllInstantiatedTiles().empty());
  }

  bool Swap(int row, int column, TileMoveDirection direction) { return level->Swap(row, column, direction); }

  // Runs frames until the board is stable.
  void Settle() {
    Step();
    StepUntil([this] { return logic->IsBoardStable(); });
  }

  TextBoard& Board() { return level->Board(); }
  TestGoal& Goal() { return level->Goal(); }
  TestMoves& Moves() { return level->Moves(); }

  void TearDown() override {
    if (level) EndLevel();
    TestWorld::TearDown();
  }

  TextLevel::Setup setup;
  std::optional<TextLevel> level;
  Ref<Match3Manager> root;
  Ref<Match3Logic> logic;
  Ref<BoardAnimations> swaps;
};

}  // namespace qv
