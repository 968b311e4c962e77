#pragma once

#include <string>

#include "core/FSM.h"
#include "scene/actors/WormPause.h"

namespace qv {

class ActorLoader;
class Animator;
class SpeedChangerRunnerLevelsController;
class TerrainMoverController;

// The story behind the three boards of the opening level. By night KR6 stands with Drevvik before the
// village. It rolls off alone, and as the sky pales, line tiles wake two worms; at dawn bombs make one of
// them charge. The story begins once all four actors are there.
class DrennosLevel0FSM : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // ---- For the layout's EventBoardListener ----
  void HandleOnEndBoard();
  void HandleOnWin();
  void HandleOnDirectionalDestroyed(SceneObject* tile);
  void HandleOnBombDestroyed(SceneObject* tile);

  // ---- For the actors' clips ----
  void OnWormAnimationStarted() { ++pause.wormOccupied; }
  void OnWormAnimationEnded() { --pause.wormOccupied; }
  void OnBrivoAnimationStarted() { ++pause.brivoOccupied; }
  void OnBrivoAnimationEnded() { --pause.brivoOccupied; }
  void LeaveDrevvikBehind();
  void Walk();
  void Stop();

  Ref<ActorLoader> worm1Loader, worm2Loader, kr6ActorLoader, drevvikActorLoader;
  Ref<Animator> dawnAnimator;
  Ref<TerrainMoverController> terrainMover;
  Ref<SpeedChangerRunnerLevelsController> speedChanger;
  std::string dawnTransition1 = "Dawn1", dawnTransition2 = "Dawn2";
  std::string actorUpTrigger = "Up", actorScareLeftTrigger = "ScareLeft",
              actorScareRightTrigger = "ScareRight";
  std::string actorAttackTrigger = "Attack", actorWinTrigger = "Win";

 private:
  class Act : public FSM::FSMState {
   protected:
    DrennosLevel0FSM& Story() const { return static_cast<DrennosLevel0FSM&>(*owner); }
  };
  class DrevvikKR6State : public Act {
    void Enter(const FSM::Parameters& parameters) override;
    void Exit(FSMState* nextState) override;
  };
  class KR6WormScaresState : public Act {
    void Enter(const FSM::Parameters& parameters) override;
  };
  class KR6WormAttacksState : public Act {
    void Enter(const FSM::Parameters& parameters) override;
  };

  void BeginOnceAllAreThere();
  bool IsIn(const Act& act) const { return fsm && fsm->GetCurrentState() == &act; }
  // True if everybody is at rest and the worms have been away for long enough; then they are up and about.
  bool WakeWorms();
  void EnableWorms(bool enable) const;

  Ref<FSM> fsm;
  DrevvikKR6State drevvikKR6State;
  KR6WormScaresState kr6WormScaresState;
  KR6WormAttacksState kr6WormAttacksState;
  WormPause pause;
  bool isSecondWormsTurn = true;
};

}  // namespace qv
