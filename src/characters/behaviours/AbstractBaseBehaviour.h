#pragma once

#include <string>

#include "characters/behaviours/TargetFinders.h"
#include "core/FSM.h"

namespace qv {

class AbstractActionController;
class AbstractAnimationBehaviour;
class AbstractCharacterSerializer;
class Animator;
class CharacterBehaviour;
class UICounterPanel;
class UICounterPanelConfigurator;
struct AssetActionForWinCondition;

// What a character does to the board. It stands below the character's root, with its trigger, the maker of
// its counter and perhaps a scene that plays first. It is idle, acting, dead, or out of play while another
// board is played.
//
// A turn: DoAction changes to the action state, EnterActionState does the work; at its end the behaviour
// changes back to idle and lets its character report that it is done. The action state is also left when the
// board changes, so ExitActionState must give back whatever the work holds.
class AbstractBaseBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Each comes before the behaviour's own EnterActionState or ExitActionState.
  inline static Event<AbstractBaseBehaviour&> OnActionStarted;
  inline static Event<AbstractBaseBehaviour&> OnActionFinished;

  // ---- Set by its template ----
  const AssetActionForWinCondition* winConditionAction = nullptr;
  Ref<Animator> myAnimator;
  std::string actionTrigger;

  // ---- Its companions, known from InitComponent on ----
  Ref<AbstractActionController> actionController;
  Ref<UICounterPanelConfigurator> uICounterPanelConfigurator;
  Ref<UICounterPanel> uiCounterPanel;  // from when its board is played, if it has one
  CharacterBehaviour* MyCharacterBehaviour() const { return characterBehaviour.Get(); }

  // Once, when the character has been placed.
  virtual void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber);
  virtual void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber);

  // It will not act again.
  virtual void DisableBehaviour() {}
  // Only switches the trigger off. Each kind adds its character's Die and the change to the dead state.
  virtual void Die();

  virtual bool IsIdle() const { return IsIn(idleState); }
  bool IsActing() const { return IsIn(actionState); }
  bool IsDead() const { return IsIn(deadState); }
  bool WaitForStableBoardToDoAction() const;

  // Entering the dead or the disabled state reports the character as done. Nothing leaves the first.
  virtual void ChangeStateToIdle(const FSM::Parameters& data = {});
  virtual void ChangeStateToAction(const FSM::Parameters& data = {}) { fsm->ChangeState(&actionState, data); }
  virtual void ChangeStateToDead(const FSM::Parameters& data = {}) { fsm->ChangeState(&deadState, data); }
  virtual void ChangeStateToDisable(const FSM::Parameters& data = {}) {
    fsm->ChangeState(&disableState, data);
  }

  void DoAnimation();

 protected:
  // Its turn has come.
  virtual void DoAction() { ChangeStateToAction(); }
  virtual void InitActionState() {}
  virtual void EnterActionState(const FSM::Parameters& parameters) = 0;
  virtual void UpdateActionState() {}
  virtual void ExitActionState(FSM::FSMState* nextState) = 0;

  // Lets the finder for the level's goal offer tiles to SeekTarget, which sets currentTile or leaves it
  // empty. Throws if its table has nothing for any of the goals.
  void SelectCandidateTile();
  AbstractActionForWinCondition::Candidates FindCandidates() const;
  virtual void SeekTarget(const AbstractActionForWinCondition::Candidates&) {}
  // The finder's name, or an empty one; and what the goal that it is for asks.
  std::string GetActionFromWinCondition(GoalData& condition) const;

  // Hands the tiles that the level names, with what the difficulty adds, to the character's life; or, if it
  // cannot die, to a trigger that collects. Throws for a record that names none.
  DestroyTilesPair TakeTilePair(const AbstractCharacterSerializer& jsonData);

  // Begins and ceases to hear its character; it does while its board is played. Ceasing ends its routines.
  virtual void Subscribe();
  virtual void Unsubscribe();

  Ref<CharacterBehaviour> characterBehaviour;
  Ref<AbstractAnimationBehaviour> animationBehaviour;
  Ref<AbstractTile> currentTile;
  bool pendingDeath = false;  // it dies when its turn is over
  Owner subscriptions;        // what listens in this name ends with Unsubscribe

 private:
  struct State : FSM::FSMState {
    AbstractBaseBehaviour& MyOwner() const { return static_cast<AbstractBaseBehaviour&>(*owner); }
  };
  struct IdleState : State {};
  struct ActionState : State {
    void Init() override { MyOwner().InitActionState(); }
    void Enter(const FSM::Parameters& parameters) override;
    void EachFrame() override { MyOwner().UpdateActionState(); }
    void Exit(FSMState* nextState) override;
  };
  struct DisableState : State {
    void Enter(const FSM::Parameters& parameters) override;
  };
  struct DeadState : DisableState {
    void Enter(const FSM::Parameters& parameters) override;
  };

  void InitFSM();
  bool IsIn(const State& state) const { return fsm && fsm->GetCurrentState() == &state; }
  void TakeTurn();
  void Act();
  void HandleOnEnable();
  void HandleOnDisable();
  void HandleOnCharacterDone();
  void HandleOnCharacterDeathNeeded();
  Routine DieAtEndOfFrame();

  Ref<FSM> fsm;
  IdleState idleState;
  ActionState actionState;
  DeadState deadState;
  DisableState disableState;
};

}  // namespace qv
