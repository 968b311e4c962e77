#pragma once

#include "core/bundles/TobrinAssetBundleManager.h"
#include "debug/player/GameSteps.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/program/TouchScript.h"
#include "support/HubTest.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

// Test fixture for tutorials, with the whole game, its levels and a scripted player.
class TutorialTest : public HubTest {
 protected:
  TutorialTest() {
    RegisterGameSteps();
    // Wait until bundles can be loaded, since some characters are in bundles.
    StepUntil([] { return TobrinAssetBundleManager::Instance()->ManifestDownloaded(); });
  }

  void Open(const std::string& chapter, int number, bool withTutorials = true) {
    Load(chapter, number, withTutorials);
    Do(withTutorials ? "await something to follow" : "await turn");
  }

  void Load(const std::string& chapter, int number, bool withTutorials) {
    withTutorials ? TutorialsManager::Current()->ActivateGenerator()
                  : TutorialsManager::Current()->DeactivateGenerator();
    ChooseLevel(chapter, number);
    if (chapter == "Vellumor") Card().user.SetCurrentMap(chapter);
    world.LoadScene(GameNames::GAME_SCENE);
    Step(2);
  }

  // Runs the steps of a scripted player.
  void Do(const std::string& steps) {
    TouchScript player(world);
    player.timeout = 20;
    player.RestartTimeout();
    ASSERT_TRUE(player.Parse(steps, "the test"));
    while (!player.IsOver()) player.Run(), Step();
    if (const auto report = player.Finish()) ADD_FAILURE() << report->substr(report->rfind("The board"));
  }
};

}  // namespace qv
