#pragma once

#include "levelflow/megaboard/MegaBoardLevel.h"
#include "platform/base/Hold.h"

namespace qv {

// A large board that moves on to its next window whenever the score has reached that window's.
class StepsMegaBoardLevel : public MegaBoardLevel {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  int currentStepIndex = -1;
  std::string moveAudioEvent;

  void WhenCreated() override;
  void InitComponent() override;
  void WhenDisabled() override { listening.EndAllOwned(); }

  // False at the last window.
  bool MoveToNextStep();
  void CheckScore();
  void ChangeStateToMoving(const FSM::Parameters& parameters = {}) {
    fsm->ChangeState(&movingToNextStepState, parameters);
  }

 protected:
  void HandleOnTileMovingChanged(AbstractTile&) override { MarkWindow(); }

 private:
  // The view is on its way, and the board waits for it.
  class MovingToNextStepState : public FSM::FSMState {
    void Enter(const FSM::Parameters& parameters) override;
    void EachFrame() override;
    void Exit(FSMState* nextState) override;
    StepsMegaBoardLevel& Level() const { return static_cast<StepsMegaBoardLevel&>(*owner); }

    std::vector<Hold> holds;
  };

  const LevelStep& CurrentStep() const { return levelSteps.at(static_cast<std::size_t>(currentStepIndex)); }
  void MarkWindow() const;
  void HandleOnScoreUpdated();
  bool IsNextStepDue() const;

  MovingToNextStepState movingToNextStepState;
  RoutineRef scoreCheck;
};

}  // namespace qv
