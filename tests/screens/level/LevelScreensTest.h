/*
 * Starts a level with its interface and gives tests shortcuts to its engine, its lives and its
 * windows. CreateSave comes first where lives or rewards matter, then Play; RunOutOfMoves and Win
 * bring the level to its end.
 */
#pragma once

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "board/goals/AbstractLoseCondition.h"
#include "data/config/DataConf.h"
#include "economy/belongings/HealthController.h"
#include "levelflow/QVGame.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/loading/PlayLevel.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/goals/GoalFrame.h"
#include "screens/level/hud/GameUiController.h"
#include "support/LevelPlayer.h"
#include "support/WindowTest.h"

namespace qv {

// Plays a level of the game with its user interface, up to the player's first turn.
class LevelScreensTest : public WindowTest {
 protected:
  LevelScreensTest() { frameTime = 1 / 30.0f; }

  // Starts the game with a save, so that levels cost lives and bring rewards.
  void CreateSave() {
    BlackBoard::Instance();
    QVManager::Instance();
    ASSERT_TRUE(StepUntil(QVManager::IsReady));
    PlayerSave::Card().user.SetCurrentMap("Drennos");
  }

  void Play(int number, const std::string& chapter = "Drennos") {
    // The old player is destroyed before another level is chosen, so it cannot act on the new one.
    player.reset();
    ChooseLevel(chapter, number);
    player.emplace(world, frameTime);
    ASSERT_TRUE(player->WaitForTurn());
  }

  static GameUiController& Hud() { return *GameUiController::Current(); }
  static GoalFrame& Frame(std::size_t place) { return *Hud().goals->Frames().at(place); }
  static Match3Logic& Engine() { return *Match3Manager::Instance()->logic; }
  static AbstractLoseCondition& Moves() { return *Match3Manager::Instance()->LoseCondition(); }
  static HealthController& Health() { return *QVManager::Instance()->healthController; }

  // The window must be on top and the manager ready; the result is false if that does not happen
  // in time.
  bool Await(WindowId popup) {
    return StepUntil([=] { return Top() == popup && Manager().IsReady(); });
  }

  void RunOutOfMoves() {
    ASSERT_TRUE(player->WaitForTurn());
    Moves().SetRemainingMoves(1);
    ASSERT_TRUE(player->MakeMove());
  }

  // Raises the win event directly, so no goal has to be met by playing.
  void Win() {
    Moves().SetRemainingMoves(1);
    Match3Manager::Instance()->WinConditions()->RaiseOnWinChecked();
    Await(WindowId::WinPopup);
  }

  void TearDown() override {
    player.reset();
    WindowTest::TearDown();
    // Drops changes that a test made to the configuration, which would otherwise reach the next
    // test.
    DataConf::active = {};
  }

  std::optional<LevelPlayer> player;
  Owner listening;
};

}  // namespace qv
