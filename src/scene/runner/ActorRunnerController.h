#pragma once

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

class TerrainMoverController;

// Somebody who runs for it while the world passes. Where it runs tells how the level goes: well ahead while
// there are many moves, further and further back from ten moves left to five, and out in front at the win.
class ActorRunnerController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  enum class Phase { OUT, IDLE, HARD_TIME, WIN };

  // Where it wants to be in a phase.
  struct RunningState {
    static void Describe(ClassDescription& is);

    float position = 0;  // from the left corner, 0, to the right one, 1
    float depth = 0;     // from the front to the back, where it is half as large
    vec2 tilt{0, 0};
  };

  void WhenCreated() override;
  void EachFrame() override;
  void WhenDestroyed() override { LeavePhase(); }

  void ChangeStateToOut();
  void ChangeStateToIdle();
  void ChangeStateToHardTime();
  void ChangeStateToWin();
  Phase CurrentPhase() const { return phase; }
  void ChangeCurrentAnimState(const RunningState& state) { currentAnimState = clonedAnimState = state; }

  // Dodging big rocks now and then.
  void StartZigZag();
  void StopZigZag() { zigzagRoutine.Stop(); }
  // The world that passes it, if there is one above it.
  TerrainMoverController* RunningController() const;

  // ---- For the layout's EventBoardListener ----
  void HandleOnDirectionalDestroyed(SceneObject* tile);
  void HandleOnBombDestroyed(SceneObject* tile);

  // ---- Its places ----
  Ref<SceneObject> myTransform;  // what is moved
  Ref<SceneObject> leftCorner, rightCorner, frontCorner, backCorner;
  RunningState animOutState, animIdleState, animHardTimeState, animWinState;

  // ---- What it does by itself; the pairs are least and most ----
  bool autoBounces = true;
  vec2 bounceFrequency{3, 6};
  bool doZigZag = true;
  vec2 zigZagWaitTime{5, 9};
  vec2 zigZagTime{2, 3};
  vec2 zigZagDepth{0.4f, 0.6f};
  float tiltByDepthChangeMultiplier = 1.5f;

  // ---- The names in its animator ----
  std::string bounceAnimEvent = "Bounce", bounceAltAnimEvent = "Bounce Variation";
  std::string happyAnimEvent, worriedAnimEvent;
  std::string happyVariations = "Match Variation";
  std::string xTiltAnimParam = "xTilt", zTiltAnimParam = "zTilt";

  // ---- Its sounds; of a list any one ----
  std::string goToIdleAudioEvent, acelerateAudioEvent, decelerateAudioEvent, idleloopAudioEvent;
  std::vector<std::string> happyAudioEvents, worriedAudioEvents, goToWinAudioEvents;

 protected:
  void InitComponent() override;

 private:
  bool IsRunning() const { return phase == Phase::IDLE || phase == Phase::HARD_TIME; }
  void EnterPhase(Phase next, const RunningState& state);
  void LeavePhase();
  void HandleOnStableBoard();
  void BlendToAnimationState(RunningState& target);
  void ApplyParams() const;
  Routine DoBounce();
  Routine DoZigZag();
  Routine LookWorriedAgainAndAgain();
  Routine CheckWinCondition();
  void CheckScore();
  void DoLookAtCameraHappy();

  Phase phase = Phase::OUT;
  RunningState shown;
  RunningState currentAnimState;
  RunningState clonedAnimState;  // what it heads for: the phase's place, changed by dodges and the moves left
  RoutineRef zigzagRoutine;
  RoutineRef worrying;
  int targetScore = 0;
  int quartersCheered = 0;
};

}  // namespace qv
