#pragma once

#include "scene/runner/TerrainMoverController.h"

namespace qv {

class AbstractIdleActorController;
class ActorLoader;

// A hole in the runner's road.
class PotholeController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Puts it at the height at which the runner is seen.
  void Place(const AbstractIdleActorController& actor);
  float CalculateY(const AbstractIdleActorController& actor) const;
};

// For a blocker that is destroyed, a pothole passes and the runner bounces over it; one at a time.
class PotholeLauncher : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void HandleOnAnyTileDestroyed(SceneObject* tile);

  Ref<ActorLoader> actorLoader;
  Ref<PotholeController> pothole;
  Ref<TerrainMoverController> terrainMover;
  std::string movingGroupName = "Pothole";
  float bounceDelay = 0.5f;  // from the start of its pass
  std::string actorBounceTrigger = "Bounce";

 private:
  Routine Launch();

  bool isBusy = false;
};

// Marks a moving group as one of the rocks that stand for the board's blockers.
class RockGroup : public Component {
 public:
  static void Describe(ClassDescription& is);
};

// The fewer blockers are left on the board, the fewer rocks pass. A rock is taken away while it is out of
// view, and never comes back.
class RockDisabler : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { GetLayoutRockList(); }

  // ---- For the layout's EventBoardListener ----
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
