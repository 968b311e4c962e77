#pragma once

#include "screens/rewards/shows/MapReward.h"

namespace qv {

class EnumNames;
class MapController;

enum class MemoryShardRewardAnimationMode { GO_TO_NODE, GO_TO_UI };
const EnumNames& NamesOf(MemoryShardRewardAnimationMode);

// Lets a disc fly from the level's node on the map to its counter, or to the next closed gate. If there is no
// such gate, the disc always flies to the counter.
class SoftCoinsReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnAddedMemoryShard;
  inline static Event<> OnMemoryShardRewardReached;  // raised when the counter can be updated

  void WhenDestroyed() override { ReleaseInput(); }

  // Plays the flight to the gate and opens the gate's popup, without granting a disc.
  virtual bool ExecuteForTutorial();

  static bool IsNextButtonHeroic();
  // Returns true if the reward comes from the planet's first level, or from the first level with discs after
  // a gate.
  static bool IsFirstLevelButtonWithKeyAfterHeroic();

  MemoryShardRewardAnimationMode animationMode = MemoryShardRewardAnimationMode::GO_TO_UI;
  bool moveCameraInNormalLogic = true;  // the camera follows the disc to the gate and returns
  Ref<SceneObject> particle;            // template of the disc
  Ref<SceneObject> particleCollect;     // template of the effect where the disc arrives
  float delayTime = 0;
  float timeToReach = 0.8f;

 protected:
  static bool CanFlyToGate();
  // Lets the disc fly to the gate once no tutorial is running. If the camera has followed the disc, it then
  // returns to the distance `back` along the path.
  Routine GoToGateAndBack(float back);
  virtual void NotifyLaunch() { OnAddedMemoryShard(); }

 private:
  void Grant(const Reward& reward) override;
  Routine Show(Reward reward) override;

  Routine GoToCounter();
  Routine GoToGateAndExplain();
  Routine MoveToHeroic(bool cameraFollows);
  Routine MoveCameraTo(float distance);
  SceneObject& SpawnOnMap(const SceneObject& model, vec3 place);
  void ReleaseInput();

  Ref<MapController> lockedMap;
};

// The disc of a tutorial. Once the tutorial has ended, it flies to the gate. The camera follows it, then
// returns to its previous position.
class TutorialMemoryShardReward : public SoftCoinsReward {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnAddedMemoryShard;  // raised when the disc is launched
  // Raised when the camera has returned, or if there is no gate.
  inline static Event<> OnMemoryShardRewardReached;

  void WhenDestroyed() override;

  // Plays the animation without granting anything.
  bool ExecuteForTutorial() override;

 private:
  Routine Show(Reward) override { return LogiChain(); }
  void NotifyLaunch() override { OnAddedMemoryShard(); }
  Routine LogiChain();
};

}  // namespace qv
