#pragma once

#include <string>
#include <vector>

#include "core/GameNames.h"
#include "platform/object/Component.h"

// Scripts of the bench that try the ways from scene to scene.

namespace qv {

// Begins a level again as soon as it can be played, at twice the speed: whatever a level leaks soon shows.
// Without the developers' switch it removes itself.
class AutoReset : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void WhenEnabled() override { Start(RestartEachLevel()); }
  void WhenDisabled() override;

 private:
  Routine RestartEachLevel();
};

// The keys from 1 on load a scene each.
class TestLoading : public Component {
 public:
  static void Describe(ClassDescription& is);
  void EachFrame() override;

  std::vector<std::string> scenes;
};

// Leads into a level, or to the puppets, unless a level is on its way.
class LoadLevelButton : public Component {
 public:
  static void Describe(ClassDescription& is);
  void GotoGame();
  void GotoModels();

  std::string chapter = GameNames::DRENNOS_MAP;
  int levelIndex = 1;
  std::string sceneToLoad = GameNames::GAME_SCENE;
};

// Downloads a bundle and adds its scene, and tells the log how that goes.
class LoadSceneExample : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override { Start(Load()); }

  std::string BundleURL;  // empty for the game's own server
  std::string BundleName = "levels2";
  std::string SceneName = "test_2";

 private:
  Routine Load();
};

}  // namespace qv
