#pragma once

#include <nlohmann/json.hpp>

#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/content/ObjectReader.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "scene/layout/BaseLayout.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

// Test fixture for the scene behind the board.
//
//   Open("Drennos", 1);
//   BoardShuffleController::OnBoardShuffleRequired();
//   Step();
//   EXPECT_EQ(StateOf("KR6Watching"), "Flinch");
class SceneTest : public LevelTest {
 protected:
  SceneTest() { frameTime = 1 / 20.0f; }
  void TearDown() override {
    player.reset();
    LevelTest::TearDown();
  }

  // Plays a level up to its first move. The callback can change the level's record first.
  void Open(const std::string& chapter, int number, const std::function<void(Level&)>& change = {}) {
    player.reset();
    Choose(chapter, number);
    std::optional<Level> level =
        LevelDataController::GetCoreMemory(GameLevels::Active(), chapter, number - 1);
    if (change) change(*level);
    BlackBoard::Instance()->SetLevel(level);
    player.emplace(world, frameTime);
    ASSERT_TRUE(player->WaitForTurn());
  }

  // Adds an object to the scene. The text describes the object in JSON.
  SceneObject& Put(const std::string& text) {
    const Json json = Json::parse(text);
    Reading reading("the test");
    ObjectReader reader(reading);
    const auto model = reader.Build(json, "Object");
    reader.FillFields();
    EXPECT_THAT(reading.Problems(), ::testing::IsEmpty());
    return world.Instantiate(*model);
  }

  BaseLayout& Layout() { return dynamic_cast<BaseLayout&>(*QVGame::Instance()->Layout); }
  Match3Logic& Engine() { return *Match3Manager::Instance()->logic; }

  // Returns the state of the first animator in the active object with this name.
  std::string StateOf(const std::string& name) {
    const SceneObject* object = world.FindNamed(name);
    const auto* animator = object ? object->FindInTree<Animator>() : nullptr;
    return animator ? animator->State() : "absent";
  }

  bool IsLogged(const std::string& part) const {
    return std::ranges::any_of(log, [&](const std::string& line) { return line.find(part) != line.npos; });
  }

  std::optional<LevelPlayer> player;
};

}  // namespace qv
