#pragma once

#include <string>
#include <vector>

#include "core/GameNames.h"
#include "platform/object/Component.h"

// Test scripts for switching between scenes.

namespace qv {

// Restarts a level as soon as it can be played, at double speed, to reveal memory leaks. Removes itself
// unless the developer tools are on.
class AutoReset : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void WhenEnabled() override { Start(RestartEachLevel()); }
  void WhenDisabled() override;

 private:
  Routine RestartEachLevel();
};

// Loads a scene for each number key, starting with 1.
class TestLoading : public Component {
 public:
  static void Describe(ClassDescription& is);
  void EachFrame() override;

  std::vector<std::string> scenes;
};

// Opens a level or the scene with all characters, unless a level is already being loaded.
class LoadLevelButton : public Component {
 public:
  static void Describe(ClassDescription& is);
  void GotoGame();
  void GotoModels();

  std::string chapter = GameNames::DRENNOS_MAP;
  int levelIndex = 1;
  std::string sceneToLoad = GameNames::GAME_SCENE;
};

// Downloads a bundle, adds its scene, and logs the progress.
class LoadSceneExample : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override { Start(Load()); }

  std::string BundleURL;  // if empty, the game's own server is used
  std::string BundleName = "levels2";
  std::string SceneName = "test_2";

 private:
  Routine Load();
};

}  // namespace qv
