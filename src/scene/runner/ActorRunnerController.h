#pragma once

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

class TerrainMoverController;

// An actor that runs while the scenery moves past. The actor's position shows how the level is going: far
// ahead while there are many moves left, falling back between ten and five remaining moves, and right at the
// front after a win.
class ActorRunnerController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  enum class Phase { OUT, IDLE, HARD_TIME, WIN };

  // The actor's target position in one phase.
  struct RunningState {
    static void Describe(ClassDescription& is);

    float position = 0;  // from 0 (left corner) to 1 (right corner)
    float depth = 0;     // from 0 (front) to 1 (back, where the actor is half as large)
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

  // Makes the actor dodge a big rock from time to time.
  void StartZigZag();
  void StopZigZag() { zigzagRoutine.Stop(); }
  // Returns the controller of the passing scenery above this object in the hierarchy, or null.
  TerrainMoverController* RunningController() const;

  // ---- Called by the layout's EventBoardListener ----
  void HandleOnDirectionalDestroyed(SceneObject* tile);
  void HandleOnBombDestroyed(SceneObject* tile);

  // ---- Positions ----
  Ref<SceneObject> myTransform;  // the object to move
  Ref<SceneObject> leftCorner, rightCorner, frontCorner, backCorner;
  RunningState animOutState, animIdleState, animHardTimeState, animWinState;

  // ---- Idle behaviour; pairs contain the minimum and maximum ----
  bool autoBounces = true;
  vec2 bounceFrequency{3, 6};
  bool doZigZag = true;
  vec2 zigZagWaitTime{5, 9};
  vec2 zigZagTime{2, 3};
  vec2 zigZagDepth{0.4f, 0.6f};
  float tiltByDepthChangeMultiplier = 1.5f;

  // ---- Animator triggers and parameters ----
  std::string bounceAnimEvent = "Bounce", bounceAltAnimEvent = "Bounce Variation";
  std::string happyAnimEvent, worriedAnimEvent;
  std::string happyVariations = "Match Variation";
  std::string xTiltAnimParam = "xTilt", zTiltAnimParam = "zTilt";

  // ---- Audio events; a random one is played from each list ----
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
  Routine RepeatWorriedReaction();
  Routine CheckWinCondition();
  void CheckScore();
  void DoLookAtCameraHappy();

  Phase phase = Phase::OUT;
  RunningState shown;
  RunningState currentAnimState;
  // The target state: the one for the current phase, adjusted for dodging and for the number of remaining
  // moves.
  RunningState clonedAnimState;
  RoutineRef zigzagRoutine;
  RoutineRef worrying;
  int targetScore = 0;
  int quartersCheered = 0;
};

}  // namespace qv
