#pragma once

#include "scene/runner/SpeedChangerRunnerLevelsController.h"
#include "scene/runner/TerrainMoverController.h"

namespace qv {

// The world that passes KR6 on Drennos.
class DrennosRunningKR6Controller : public TerrainMoverController {
 public:
  static void Describe(ClassDescription& is);
};

// Ends a race: changes the runner's gait and brings the finish line in.
class FinishLineRunnerLevelsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EnterFinishLine();

  std::string finishLineMovingGroupName;
  std::string transitionKey;  // the name of the gait
  Ref<SpeedChangerRunnerLevelsController> speedController;
  Ref<TerrainMoverController> terrainMover;
};

// KR6 falls asleep when it is left alone, and rolls on for a while whenever a tile is destroyed. Its first
// movement state is sleep, its second the run.
class DrennosSleepyKR6Controller : public SpeedChangerRunnerLevelsController {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnAnyTileDestroyed();
  void WakeUp();
  // Tries again later if it cannot just now.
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
