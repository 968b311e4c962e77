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

// Base class of the behaviours, which define what characters do to the board. A behaviour is on an object
// below the character's root, together with its trigger, its counter's configurator and optionally an
// animation that plays first. It is idle, acting, dead, or disabled while another board is being played.
//
// In a turn, DoAction changes to the action state, and EnterActionState does the work. At the end, the
// behaviour changes back to idle and makes its character report that it is done. The action state is also
// left when the board changes, so ExitActionState must release everything that the action holds.
class AbstractBaseBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised just before EnterActionState and ExitActionState are called.
  inline static Event<AbstractBaseBehaviour&> OnActionStarted;
  inline static Event<AbstractBaseBehaviour&> OnActionFinished;

  // ---- Set by its template ----
  const AssetActionForWinCondition* winConditionAction = nullptr;
  Ref<Animator> myAnimator;
  std::string actionTrigger;

  // ---- Related components, set by InitComponent ----
  Ref<AbstractActionController> actionController;
  Ref<UICounterPanelConfigurator> uICounterPanelConfigurator;
  // Null until the character's board is being played, or if it has no counter.
  Ref<UICounterPanel> uiCounterPanel;
  CharacterBehaviour* MyCharacterBehaviour() const { return characterBehaviour.Get(); }

  // Called once, after the character has been placed.
  virtual void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber);
  virtual void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber);

  // Called to stop the behaviour from acting again.
  virtual void DisableBehaviour() {}
  // Only disables actionController. Overrides must also call the character's Die and enter the dead state.
  virtual void Die();

  virtual bool IsIdle() const { return IsIn(idleState); }
  bool IsActing() const { return IsIn(actionState); }
  bool IsDead() const { return IsIn(deadState); }
  bool WaitForStableBoardToDoAction() const;

  // When the behaviour enters the dead or the disabled state, its character reports that it is done. The dead
  // state is final.
  virtual void ChangeStateToIdle(const FSM::Parameters& data = {});
  virtual void ChangeStateToAction(const FSM::Parameters& data = {}) { fsm->ChangeState(&actionState, data); }
  virtual void ChangeStateToDead(const FSM::Parameters& data = {}) { fsm->ChangeState(&deadState, data); }
  virtual void ChangeStateToDisable(const FSM::Parameters& data = {}) {
    fsm->ChangeState(&disableState, data);
  }

  void DoAnimation();

 protected:
  // Called when the behaviour's turn starts.
  virtual void DoAction() { ChangeStateToAction(); }
  virtual void InitActionState() {}
  virtual void EnterActionState(const FSM::Parameters& parameters) = 0;
  virtual void UpdateActionState() {}
  virtual void ExitActionState(FSM::FSMState* nextState) = 0;

  // Passes the candidates for the level's goal to SeekTarget, which may set currentTile. Throws if
  // winConditionAction has no entry for any of the goals.
  void SelectCandidateTile();
  AbstractActionForWinCondition::Candidates FindCandidates() const;
  virtual void SeekTarget(const AbstractActionForWinCondition::Candidates&) {}
  // Returns the name of the target finder for the level's goal, or an empty string, and stores the goal's
  // data in `condition`.
  std::string GetActionFromWinCondition(GoalData& condition) const;

  // Reads from the level which tiles the character needs, and adjusts their number for the difficulty. Passes
  // them to the character's life, or to a collecting trigger if the character can't die. Throws if the level
  // defines no tiles.
  DestroyTilesPair TakeTilePair(const AbstractCharacterSerializer& jsonData);

  // The behaviour is subscribed to its character's events while its board is being played. Unsubscribing also
  // stops its coroutines.
  virtual void Subscribe();
  virtual void Unsubscribe();

  Ref<CharacterBehaviour> characterBehaviour;
  Ref<AbstractAnimationBehaviour> animationBehaviour;
  Ref<AbstractTile> currentTile;
  bool pendingDeath = false;  // die when the turn is over
  Owner subscriptions;        // owns the event handlers that Unsubscribe removes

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
