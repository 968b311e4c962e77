#pragma once

#include "platform/object/Component.h"

namespace qv {

enum class SceneEnum { None, Permissions, Splash, Main, BrivoBay, Game, Map, GameUi, AgeGate, Empty };

// Knows which kind of place the player is in, so that nobody has to compare the names of scenes.
class SceneManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  // From now on it follows the scenes.
  void InitComponent();

  // The maps bear their chapters' names, so every scene that it does not know counts as one.
  SceneEnum ActiveScene() const { return activeScene; }
  // The last one that was laid over the active scene; None once any scene has been unloaded.
  SceneEnum SecondScene() const { return secondScene; }

  bool IsMapLoaded() const { return activeScene == SceneEnum::Map || secondScene == SceneEnum::Map; }
  bool IsGameLoaded() const { return activeScene == SceneEnum::Game; }
  bool IsBrivoBayLoaded() const { return activeScene == SceneEnum::BrivoBay; }

 private:
  SceneEnum activeScene = SceneEnum::None;
  SceneEnum secondScene = SceneEnum::None;
};

}  // namespace qv
