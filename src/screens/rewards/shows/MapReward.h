#pragma once

#include "economy/rewards/RewardBehaviour.h"

namespace qv {

class AbstractLevelButton;
class BrivoBayWindow;

// What all shows of a map have in common: the reward is the player's, and saved, before anything is seen. A
// show removes itself when it is over.
class MapReward : public RewardBehaviour {
 public:
  bool Execute(const std::string& location, const Reward& reward) override;

 protected:
  virtual void Grant(const Reward& reward) = 0;
  virtual Routine Show(Reward reward);

  // The level that has brought the reward: the one just won, else the farthest. Counted from 0.
  static int SourceIndex();
  // Null without a map, and before the first win.
  static AbstractLevelButton* SourceNode();
  // The hub's window shows this counter, over a map on which the reward can set out.
  static bool CanFlyTo(const Ref<SceneObject> BrivoBayWindow::*counter);
  // Where that node is seen on the interface.
  static vec3 SourceOnInterface();
  static Routine UntilNoTutorialPlays();

  // A copy of a template that goes with the show: in the map, or in front of the windows.
  SceneObject& Spawn(const SceneObject& model, vec3 place);
  SceneObject& SpawnOverWindows(const SceneObject& model, vec3 place);

  // Runs a show, and lets its last sparks fade.
  Routine Perform(Routine show);
};

// Power-ups are granted without a show.
class PowerUpReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

 private:
  void Grant(const Reward& reward) override;
};

}  // namespace qv
