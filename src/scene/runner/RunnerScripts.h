#pragma once

#include "scene/runner/SpeedChangerRunnerLevelsController.h"
#include "scene/runner/TerrainMoverController.h"

namespace qv {

// The scenery that moves past KR6 on Drennos.
class DrennosRunningKR6Controller : public TerrainMoverController {
 public:
  static void Describe(ClassDescription& is);
};

// Ends a race: changes the runner's movement state and shows the finish line.
class FinishLineRunnerLevelsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EnterFinishLine();

  std::string finishLineMovingGroupName;
  std::string transitionKey;  // name of the movement state
  Ref<SpeedChangerRunnerLevelsController> speedController;
  Ref<TerrainMoverController> terrainMover;
};

// KR6 sleeps until a tile is destroyed, then runs for a few seconds before it falls asleep again. The first
// movement state must be for sleeping, the second for running.
class DrennosSleepyKR6Controller : public SpeedChangerRunnerLevelsController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnAnyTileDestroyed();
  void WakeUp();
  // Tries again later if KR6 can't fall asleep at the moment.
  void FallAsleep();

  float timeToFallAsleep = 3;

 protected:
  void HandleOnActorLoaded(SceneObject& actor) override;

 private:
  enum Gait { ASLEEP, RUNNING };

  Routine FallAsleepLater();

  float timeLastTimeAsleep = 0;
};

}  // namespace qv
