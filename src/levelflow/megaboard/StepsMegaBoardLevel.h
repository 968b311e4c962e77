#pragma once

#include "levelflow/megaboard/MegaBoardLevel.h"
#include "platform/base/Hold.h"

namespace qv {

// A large board that moves on to the next window once the player has reached the score required for it.
class StepsMegaBoardLevel : public MegaBoardLevel {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  int currentStepIndex = -1;
  std::string moveAudioEvent;

  void WhenCreated() override;
  void InitComponent() override;
  void WhenDisabled() override { listening.EndAllOwned(); }

  // Moves on to the next window. Returns false if there is none.
  bool MoveToNextStep();
  void CheckScore();
  void ChangeStateToMoving(const FSM::Parameters& parameters = {}) {
    fsm->ChangeState(&movingToNextStepState, parameters);
  }

 protected:
  void HandleOnTileMovingChanged(AbstractTile&) override { MarkWindow(); }

 private:
  // The state in which the view moves to the next window. Input is disabled during the movement.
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
