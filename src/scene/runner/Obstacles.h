#pragma once

#include "scene/runner/TerrainMoverController.h"

namespace qv {

class AbstractIdleActorController;
class ActorLoader;

// A pothole in front of the runner.
class PotholeController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Moves the pothole to the height at which the runner appears on the screen.
  void Place(const AbstractIdleActorController& actor);
  float CalculateY(const AbstractIdleActorController& actor) const;
};

// When a blocker is destroyed, a pothole passes and the runner bounces over it. There is only one pothole at
// a time.
class PotholeLauncher : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void HandleOnAnyTileDestroyed(SceneObject* tile);

  Ref<ActorLoader> actorLoader;
  Ref<PotholeController> pothole;
  Ref<TerrainMoverController> terrainMover;
  std::string movingGroupName = "Pothole";
  float bounceDelay = 0.5f;  // seconds after the pothole starts to move
  std::string actorBounceTrigger = "Bounce";

 private:
  Routine Launch();

  bool isBusy = false;
};

// Marks a moving group as one of the rocks that represent the blockers on the board.
class RockGroup : public Component {
 public:
  static void Describe(ClassDescription& is);
};

// Reduces the number of passing rocks as the number of blockers on the board decreases. A rock is removed
// while it is out of view, and doesn't come back.
class RockDisabler : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { GetLayoutRockList(); }

  // ---- Called by the layout's EventBoardListener ----
  void HandleOnLevelLoaded() { ReadBoardAndUpdate(); }
  void HandleOnShowBoard() { ReadBoardAndUpdate(); }
  void ReadBoardAndUpdate();
  void HandleOnTileDestroyed(SceneObject* tile);

  Ref<TerrainMoverController> terrainMover;

 private:
  using Rock = const TerrainMoverController::MovingGroup*;

  void GetLayoutRockList();
  void UpdateLayoutRockList();
  Routine WaitAndEnable(Rock rock, bool keep);

  std::vector<Rock> layoutRocks;
  int totalRocksInCurrentBoard = 0;
  int currentRocksInCurrentBoard = 0;
};

}  // namespace qv
