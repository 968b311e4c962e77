#pragma once

#include <string>

#include "core/FSM.h"
#include "scene/actors/WormPause.h"

namespace qv {

class ActorLoader;
class Animator;
class SpeedChangerRunnerLevelsController;
class TerrainMoverController;

// The story in the background of the opening level, which has three boards. At first, KR6 and Drevvik stand
// in front of the village at night. On the second board, KR6 rolls on alone, and line tiles make two worms
// appear. On the third board, at dawn, bombs make one of the worms attack. The story starts once all four
// actors have loaded.
class DrennosLevel0FSM : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // ---- Called by the layout's EventBoardListener ----
  void HandleOnEndBoard();
  void HandleOnWin();
  void HandleOnDirectionalDestroyed(SceneObject* tile);
  void HandleOnBombDestroyed(SceneObject* tile);

  // ---- Called by the actors' animations ----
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

  void StartWhenLoaded();
  bool IsIn(const Act& act) const { return fsm && fsm->GetCurrentState() == &act; }
  // Activates the worms and returns true. Does nothing and returns false if an actor is still busy or the
  // worms have appeared too recently.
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
