#pragma once

#include "economy/rewards/RewardBehaviour.h"

namespace qv {

class AbstractLevelButton;
class BrivoBayWindow;

// Base class for the animations of rewards on a map. The reward is granted and saved before the animation
// starts. The object is destroyed afterwards.
class MapReward : public RewardBehaviour {
 public:
  bool Execute(const std::string& location, const Reward& reward) override;

 protected:
  virtual void Grant(const Reward& reward) = 0;
  virtual Routine Show(Reward reward);

  // Returns the index of the level for which the reward is granted: the level that was just won or, if there
  // is none, the farthest one won so far. Indices start at 0.
  static int SourceIndex();
  // Returns that level's node on the map, or null if there is no map or no level has been won yet.
  static AbstractLevelButton* SourceNode();
  // Checks whether the hub's window shows this counter, and whether SourceNode exists.
  static bool CanFlyTo(const Ref<SceneObject> BrivoBayWindow::*counter);
  // Returns where SourceNode appears on the screen, as a position on the windows' canvas.
  static vec3 SourceOnInterface();
  static Routine UntilNoTutorialPlays();

  // Instantiates a template that is destroyed together with this object, either on the map or in front of the
  // windows.
  SceneObject& Spawn(const SceneObject& model, vec3 place);
  SceneObject& SpawnOverWindows(const SceneObject& model, vec3 place);

  // Runs the animation, then destroys the object after a delay that lets the last particles fade out.
  Routine Perform(Routine show);
};

// Grants power-ups without any animation.
class PowerUpReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

 private:
  void Grant(const Reward& reward) override;
};

}  // namespace qv
