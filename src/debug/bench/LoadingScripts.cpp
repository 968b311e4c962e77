/*
 * Loads scenes in four ways: in an endless restart loop, by number key, by button and from a
 * downloaded bundle. The first three go through LoadingScreen, and the button methods share the
 * isLoadingLevel flag in BlackBoard to keep a second click from starting another load. The last
 * one uses the bundle manager instead.
 */
#include "debug/bench/LoadingScripts.h"

#include "app/scenes/LoadingScreen.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "data/BlackBoard.h"
#include "debug/DeveloperTools.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

void AutoReset::Describe(ClassDescription& is) { is.Named("AutoReset"); }

void AutoReset::WhenCreated() {
  if (!DeveloperTools::AreOn()) Destroy();
}

void AutoReset::WhenDisabled() { GetWorld().clock.timeScale = 1; }

Routine AutoReset::RestartEachLevel() {
  while (true) {
    while (!Match3Manager::IsInstanceValid() || LoadingScreen::isInstanced()) co_await NextFrame();
    // The engine can vanish during the wait below, so it is checked again in each frame and before
    // the restart.
    const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
    GetWorld().clock.timeScale = 2;
    while (engine && !(engine->IsMatch3EngineInitialized() && engine->IsPlaying())) co_await NextFrame();
    if (engine) {
      BlackBoard::Instance()->isRestart = true;
      LoadingScreen::Instance()->LoadScene(GetWorld().ActiveScene().name);
    }
    // Without this pause, a manager that has no engine would keep the loop running without ever
    // giving control back.
    co_await NextFrame();
  }
}

void TestLoading::Describe(ClassDescription& is) {
  is.Named("TestLoading");
  is.Field("scenes", &TestLoading::scenes);
}

void TestLoading::EachFrame() {
  // The key counts up with the scenes: '1' for the first, '2' for the second. Only the first nine
  // scenes get a digit, because ':' follows '9'.
  for (char key = '1'; const std::string& scene : scenes)
    if (DeveloperTools::WasPressed(key++)) LoadingScreen::Instance()->LoadScene(scene);
}

void LoadLevelButton::Describe(ClassDescription& is) {
  is.Named("LoadLevelButton");
  is.Field("chapter", &LoadLevelButton::chapter);
  is.Field("levelIndex", &LoadLevelButton::levelIndex);
  is.Field("sceneToLoad", &LoadLevelButton::sceneToLoad);
  is.Method("GotoGame", &LoadLevelButton::GotoGame);
  is.Method("GotoModels", &LoadLevelButton::GotoModels);
}

void LoadLevelButton::GotoGame() {
  BlackBoard& notes = *BlackBoard::Instance();
  if (notes.isLoadingLevel) return;
  notes.SetLevel(std::nullopt);
  notes.chapterName = chapter;
  notes.levelNumber = levelIndex;
  // If LoadScene returns false, the flag stays clear and the next click can try again.
  notes.isLoadingLevel = LoadingScreen::Instance()->LoadScene(sceneToLoad);
}

void LoadLevelButton::GotoModels() {
  BlackBoard& notes = *BlackBoard::Instance();
  if (!notes.isLoadingLevel) notes.isLoadingLevel = LoadingScreen::Instance()->LoadScene("cast");
}

void LoadSceneExample::Describe(ClassDescription& is) {
  is.Named("LoadSceneExample");
  is.Field("BundleURL", &LoadSceneExample::BundleURL);
  is.Field("BundleName", &LoadSceneExample::BundleName);
  is.Field("SceneName", &LoadSceneExample::SceneName);
}

Routine LoadSceneExample::Load() {
  TobrinAssetBundleManager& bundles = *TobrinAssetBundleManager::Instance();
  const std::function<void(bool)> whateverComes = [](bool) {};
  if (!BundleURL.empty()) co_await bundles.Initialize(BundleURL, false, whateverComes);

  // Taken after Initialize, so the logged time covers only the loading of the level bundle.
  const double begun = GetWorld().clock.realTime;
  const auto tellProgress = [](const std::string& bundle, float progress) {
    LogNote("Downloading {}: {}%", bundle, static_cast<int>(progress * 100));
  };
  co_await bundles.LoadLevelAsync(BundleName, SceneName, true, tellProgress);
  if (!GetWorld().FindScene(SceneName)) co_return LogError("Scene {} could not be loaded", SceneName);
  LogNote("Finished loading scene {} in {} seconds", SceneName,
          static_cast<float>(GetWorld().clock.realTime - begun));
}

}  // namespace qv
