#pragma once

#include "platform/object/Component.h"

namespace qv {

enum class SceneEnum { None, Permissions, Splash, Main, BrivoBay, Game, Map, GameUi, AgeGate, Empty };

// Keeps track of the type of the current scene, so that other code does not have to compare scene names.
class SceneManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Starts tracking changes of scenes.
  void InitComponent();

  // Returns the type of the active scene. Maps are named after their planets, so every scene with an unknown
  // name counts as a map.
  SceneEnum ActiveScene() const { return activeScene; }
  // Returns the type of the scene that was last loaded additively, or None if any scene has been unloaded
  // since then.
  SceneEnum SecondScene() const { return secondScene; }

  bool IsMapLoaded() const { return activeScene == SceneEnum::Map || secondScene == SceneEnum::Map; }
  bool IsGameLoaded() const { return activeScene == SceneEnum::Game; }
  bool IsBrivoBayLoaded() const { return activeScene == SceneEnum::BrivoBay; }

 private:
  SceneEnum activeScene = SceneEnum::None;
  SceneEnum secondScene = SceneEnum::None;
};

}  // namespace qv
