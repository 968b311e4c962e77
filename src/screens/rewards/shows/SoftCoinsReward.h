#pragma once

#include "screens/rewards/shows/MapReward.h"

namespace qv {

class EnumNames;
class MapController;

enum class MemoryShardRewardAnimationMode { GO_TO_NODE, GO_TO_UI };
const EnumNames& NamesOf(MemoryShardRewardAnimationMode);

// A memory disc flies from the level's node into its counter, or over the map to the gate that it will help
// to open. With no shut gate ahead it takes the first way.
class SoftCoinsReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnAddedMemoryShard;
  inline static Event<> OnMemoryShardRewardReached;  // the counter may show it

  void WhenDestroyed() override { ReleaseInput(); }

  // Shows the way to the gate and opens its popup; grants nothing of its own.
  virtual bool ExecuteForTutorial();

  static bool IsNextButtonHeroic();
  // No level since the last gate, or since the planet's beginning, could bring discs before this one.
  static bool IsFirstLevelButtonWithKeyAfterHeroic();

  MemoryShardRewardAnimationMode animationMode = MemoryShardRewardAnimationMode::GO_TO_UI;
  bool moveCameraInNormalLogic = true;  // to the gate and back
  Ref<SceneObject> particle;            // the disc
  Ref<SceneObject> particleCollect;     // where it lands
  float delayTime = 0;
  float timeToReach = 0.8f;

 protected:
  static bool CanFlyToGate();
  // Once no lesson plays. The camera comes back to this distance.
  Routine GoToGateAndBack(float back);
  virtual void TellOfLaunch() { OnAddedMemoryShard(); }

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

// The disc of a lesson: when the guide has finished, it flies to the gate, and the camera goes with it and
// comes back to where it stood.
class TutorialMemoryShardReward : public SoftCoinsReward {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnAddedMemoryShard;  // it sets out
  inline static Event<>
      OnMemoryShardRewardReached;  // the camera is back; also if there was no gate to fly to

  void WhenDestroyed() override;

  // The same flight, which grants nothing.
  bool ExecuteForTutorial() override;

 private:
  Routine Show(Reward) override { return LogiChain(); }
  void TellOfLaunch() override { OnAddedMemoryShard(); }
  Routine LogiChain();
};

}  // namespace qv
