#pragma once

#include <gmock/gmock.h>

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/ItemController.h"
#include "economy/rewards/RewardController.h"
#include "map/flow/FlowManager.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/ChapterDownload.h"
#include "map/nodes/AbstractLevelButton.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/program/Sight.h"
#include "support/WindowTest.h"
#include "ui/input/InputManager.h"

namespace qv {

// Test fixture for the whole game. It starts the game with a new player, and the hub is the first scene.
class HubTest : public WindowTest {
 protected:
  static constexpr const char* TRACK = GameNames::CORE_MEMORY_KEY;

  HubTest() {
    frameTime = 1 / 20.0f;
    StartGame();
  }
  ~HubTest() override { DataConf::active = {}; }

  // Vellumor's sounds are in a bundle, and a short test may need them before it has loaded. Allow the error
  // that the game logs in that case.
  void TearDown() override {
    constexpr const char* TOO_EARLY = "can not load asset 'Vellumor";
    if (std::ranges::any_of(log, [](auto& line) { return line.find(TOO_EARLY) != line.npos; }))
      ExpectError(TOO_EARLY);
    WindowTest::TearDown();
  }

  void StartGame() {
    QVManager::Instance();
    StepUntil(QVManager::IsReady);
    DataConf::active.settings.rateSettings.minLevel = -1;
    DataConf::active.missionConf = {};
  }

  static QVMemoryCard& Card() { return PlayerSave::Card(); }
  static BrivoBayFSM& Hub() { return *BrivoBayFSM::Current(); }
  static MapController& Map() { return *MapController::Current(); }
  static AbstractLevelButton& Node(int number) {
    return *Map().pathDrawer->GetBaseFromLevelIndex(number - 1);
  }
  static int LastLevel(const std::string& chapter = "Drennos") {
    return DataConf::active.progression.GetNodeCount(chapter);
  }
  static int Keys(const char* chapter = "Drennos") {
    return QVManager::Instance()->itemController->GetKeys(chapter);
  }

  // Marks the first levels of a planet as won, even those behind gates, and makes it the current planet.
  static void Finish(const std::string& chapter, int levels) {
    Card().progression.LockProgression(chapter, TRACK, false);
    for (int level = 0; level < levels; ++level)
      Card().progression.AddOrUpdateProgression(chapter, TRACK, level, 1, 100);
    Card().user.SetCurrentMap(chapter);
  }

  // Leaves the same state behind as a level that has been won for the first time.
  static void Win(const std::string& chapter, int number, bool isRewarded = true) {
    Finish(chapter, number);
    if (isRewarded)
      QVManager::Instance()->rewardController->SendRewardToInbox({"MemoryDiscs", 50, "Currency", chapter},
                                                                 chapter);
    PlayerSave::Save();
    BlackBoard& board = *BlackBoard::Instance();
    board.chapterName = chapter;
    board.levelNumber = number;
    board.cameFromGame = board.isWin = board.isFarthestLevel = true;
  }

  void LoadHub() {
    world.LoadScene(GameNames::BRIVOBAY_SCENE);
    Step(2);
  }

  void AwaitTable() {
    StepUntil([] { return Hub().IsFsmInBrivoBayState(); });
    StepSeconds(1);
    StepUntil([] { return Hub().download->GetState() != ChapterDownload::State::DOWNLOADING; });
  }

  // Waits for the map's flow to end. A failure names the step that never ended.
  void AwaitFlow() {
    ASSERT_TRUE(StepUntil([] { return Hub().IsFsmInPlanetState(); }));
    for (float passed = 0; passed < 60 && Map().flowManager->IsRunning(); passed += frameTime) Step();
    ASSERT_EQ(Map().flowManager->WaitingFor(), "");
    Settle();
  }

  void EnterMap() {
    LoadHub();
    AwaitTable();
    Press("Go");
    AwaitFlow();
  }

  void OpenLevel(int number) {
    Node(number).OpenButtonLevelInfo();
    Settle();
  }

  bool Sees(std::string_view name) const { return !FindByNameOrText(world, name).empty(); }

  void ExpectFreeMap() {
    Step(3);
    EXPECT_TRUE(Map().TakesTaps());
    EXPECT_THAT(InputManager::Instance()->LockedContexts(), testing::IsEmpty());
    EXPECT_TRUE(WhereToPress(world, "Back"));
  }
};

}  // namespace qv
