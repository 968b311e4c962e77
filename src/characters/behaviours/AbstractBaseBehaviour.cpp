/*
 * Runs a character's turns on a state machine with idle, action, dead and disabled states. The
 * trigger calls TakeTurn, which reports the turn as done at once, plays the animation first or
 * goes straight to Act, and Act calls DoAction to enter the action state. The character's OnEnable
 * and OnDisable switch the behaviour between idle and disabled, and attach or remove the handlers
 * held by `subscriptions`. A death requested during an action is only noted in pendingDeath and
 * carried out after the character has reported that it is done. InitComponent must come first,
 * because the other methods use its components unchecked.
 */
#include "characters/behaviours/AbstractBaseBehaviour.h"

#include "board/AbstractTile.h"
#include "board/goals/AbstractWinCondition.h"
#include "characters/behaviours/AbstractAnimationBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "characters/director/CollectTilesActionController.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "data/catalogues/ActionTables.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/animate/Animator.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

void AbstractBaseBehaviour::Describe(ClassDescription& is) {
  is.Field("winConditionAction", &AbstractBaseBehaviour::winConditionAction);
  is.Field("myAnimator", &AbstractBaseBehaviour::myAnimator);
  is.Field("actionTrigger", &AbstractBaseBehaviour::actionTrigger);
}

// ---- Initialisation ----

void AbstractBaseBehaviour::InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  characterBehaviour = Object().FindInParents<CharacterBehaviour>();
  actionController = Object().Find<AbstractActionController>();
  animationBehaviour = Object().Find<AbstractAnimationBehaviour>();
  uICounterPanelConfigurator = Object().Find<UICounterPanelConfigurator>();
  // Only the animation is optional. The other three are used later without a null check, so a
  // badly built template fails here, before anything is subscribed.
  if (!characterBehaviour || !actionController || !uICounterPanelConfigurator)
    throw std::invalid_argument(Object().name + " is missing its character, trigger or counter");
  InitFSM();

  // The handlers below belong to this object and not to `subscriptions`, so they survive
  // Unsubscribe. Otherwise a disabled behaviour would never hear the OnEnable that wakes it. The
  // events are shared by all characters, hence the comparisons.
  CharacterBehaviour::OnEnable.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) HandleOnEnable();
  });
  CharacterBehaviour::OnDisable.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) HandleOnDisable();
  });
  UICounterPanelConfigurator::OnUICounterPanelCreated.Subscribe(
      this, [this](SceneObject& owner, UICounterPanel& panel) {
        if (&owner == &Object()) uiCounterPanel = panel;
      });
  actionController->DoAction = [this] { TakeTurn(); };
  if (animationBehaviour) animationBehaviour->InitComponent();
  Subscribe();
  UpdateFromJson(jsonData, boardNumber);
}

void AbstractBaseBehaviour::InitFSM() {
  deadState.finalState = true;
  fsm = FSM::CreateFSM(*this);
  fsm->AddFSMState({&idleState, &actionState, &deadState, &disableState});
}

void AbstractBaseBehaviour::UpdateFromJson(const AbstractCharacterSerializer& jsonData, int) {
  actionController->invokeDoActionAfterStableBoard = jsonData.invokeOnStableBoard;
  actionController->actsAlone = jsonData.actsAlone;
  actionController->priority = jsonData.priority;
}

DestroyTilesPair AbstractBaseBehaviour::TakeTilePair(const AbstractCharacterSerializer& jsonData) {
  const auto* record = dynamic_cast<const CharacterCollectSerializer*>(&jsonData);
  // Any record type other than CharacterCollectSerializer ends here, so callers must not ask for
  // tiles when the level may leave them out.
  if (!record) throw std::invalid_argument("the level defines no tiles for " + jsonData.prefab);
  DestroyTilesPair pair = record->destroyTilePair;
  const int offset = record->recipeOffset.mediumOffset;
  const bool isExpert = BlackBoard::IsReady() && BlackBoard::Instance()->difficulty == BlackBoard::Expert;
  // With 20 tiles and an offset of 5, Expert asks for 25. With an offset of -30 the sum is -10,
  // which the next step raises to 1. Without a BlackBoard the level's number is kept.
  if (isExpert && offset != CharactersRecipesOffset::NOT_SET) pair.number += offset;
  // Require at least one tile, or the character would act forever.
  pair.number = std::max(pair.number, 1);

  CharacterDestroyTilesCondition& life = *characterBehaviour->destroyTilesCondition;
  // Set before the pair is handed on, because it decides who gets it. If the character can't die
  // and its trigger doesn't collect tiles, the pair is only returned.
  life.inmortal = record->isInmortal;
  if (!life.inmortal)
    life.tilePair = pair;
  else if (auto* collector = dynamic_cast<CollectTilesActionController*>(actionController.Get()))
    collector->tilePair = pair;
  return pair;
}

// ---- Events of the character ----

void AbstractBaseBehaviour::Subscribe() {
  if (animationBehaviour)
    animationBehaviour->OnAnimationActionDone.Subscribe(&subscriptions, [this] { Act(); });
  CharacterBehaviour::OnCharacterDone.Subscribe(&subscriptions, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) HandleOnCharacterDone();
  });
  // This event carries the scene object of the character's root, so it is compared with the root's
  // object and not with the one this behaviour is on.
  CharacterDeathCondition::OnCharacterDeathNeeded.Subscribe(&subscriptions, [this](SceneObject& character) {
    if (&characterBehaviour->Object() == &character) HandleOnCharacterDeathNeeded();
  });
}

void AbstractBaseBehaviour::Unsubscribe() {
  // A pendingDeath flag outlives this, although the coroutine that would act on it is stopped.
  // After the board is enabled again, the next TakeTurn sees the flag and reports done, which
  // starts DieAtEndOfFrame anew.
  subscriptions.EndAllOwned();
  StopRoutines();
}

void AbstractBaseBehaviour::HandleOnEnable() {
  // InitComponent has already subscribed once, so the first OnEnable finds handlers in place.
  // Without this check each event would be handled twice.
  if (subscriptions.OwnsNothing()) Subscribe();
  actionController->SetUpCounter(*uICounterPanelConfigurator);
  uICounterPanelConfigurator->InitComponent();
  // The character updates IsOnActiveBoard before it raises OnEnable, so the guard in
  // ChangeStateToIdle lets this change through.
  ChangeStateToIdle();
}

void AbstractBaseBehaviour::HandleOnDisable() {
  // Unsubscribing must come first. The state change makes the character report that it is done,
  // and HandleOnCharacterDone would then play the second part of the animation or start a death on
  // a board that is no longer played.
  Unsubscribe();
  ChangeStateToDisable();
  if (uiCounterPanel) uiCounterPanel->FinishPanelUI();
}

void AbstractBaseBehaviour::HandleOnCharacterDone() {
  if (animationBehaviour) animationBehaviour->DoActionAfterBehaviour();
  // The report can come from ExitActionState, in the middle of a state change. Waiting for the end
  // of the frame keeps Die from starting another change inside it.
  if (pendingDeath) Start(DieAtEndOfFrame());
}

// ---- Turns ----

bool AbstractBaseBehaviour::WaitForStableBoardToDoAction() const {
  return actionController->invokeDoActionAfterStableBoard;
}

void AbstractBaseBehaviour::TakeTurn() {
  // A character that can't act still reports, so that listeners waiting for the end of its turn
  // are not left waiting.
  if (IsDead() || pendingDeath || IsIn(disableState))
    characterBehaviour->RaiseOnCharacterDone();
  else if (animationBehaviour)
    animationBehaviour->DoAnimationAction();
  else
    Act();
}

// If the action throws, the character loses its turn and the level continues.
void AbstractBaseBehaviour::Act() {
  bool isDone = false;
  // Lives until Act returns, so it hears reports raised by DoAction as well as those raised by the
  // change to idle in the catch block.
  Owner listener;
  CharacterBehaviour::OnCharacterDone.Subscribe(
      &listener, [&](CharacterBehaviour& character) { isDone = isDone || characterBehaviour == &character; });
  try {
    DoAction();
  } catch (...) {
    LogCaught("a character's action");
    // If the action state had been entered, leaving it may already report the end of the turn, as
    // BaseBehaviour does, and isDone prevents a second report. If DoAction threw earlier, nothing
    // has reported yet and the next step does it.
    ChangeStateToIdle();
    if (!isDone) characterBehaviour->RaiseOnCharacterDone();
  }
}

void AbstractBaseBehaviour::ChangeStateToIdle(const FSM::Parameters& data) {
  // A disabled behaviour stays disabled while another board is played, even if a late call asks
  // for idle.
  if (IsIn(disableState) && !characterBehaviour->IsOnActiveBoard()) return;
  fsm->ChangeState(&idleState, data);
}

void AbstractBaseBehaviour::DoAnimation() {
  if (myAnimator) myAnimator->Trigger(actionTrigger);
}

void AbstractBaseBehaviour::ActionState::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  OnActionStarted(MyOwner());
  MyOwner().EnterActionState(parameters);
}

void AbstractBaseBehaviour::ActionState::Exit(FSMState* nextState) {
  FSMState::Exit(nextState);
  OnActionFinished(MyOwner());
  MyOwner().ExitActionState(nextState);
}

void AbstractBaseBehaviour::DisableState::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  MyOwner().characterBehaviour->RaiseOnCharacterDone();
}

// ---- Targets ----

std::string AbstractBaseBehaviour::GetActionFromWinCondition(GoalData& condition) const {
  // Cleared first, so the caller doesn't keep old data when no row matches.
  condition = {};
  AbstractWinCondition& goals = *Match3Manager::Instance()->WinConditions();
  std::vector<std::string> names;
  for (const AbstractWinCondition* goal : goals.GetWinConditions()) names.push_back(goal->Info().name);
  const auto* row = winConditionAction ? winConditionAction->FindFor(names) : nullptr;
  if (!row) return "";
  // The position of the goal's name is reused as an index into GetCondition, so both lists must
  // have the same order. For the names A and B and a row for B, the position is 1 and the second
  // condition is taken. If two goals share a name, the first one wins.
  const auto place = std::find(names.begin(), names.end(), row->winCondition) - names.begin();
  condition = goals.GetCondition().at(static_cast<std::size_t>(place));
  return row->action;
}

AbstractActionForWinCondition::Candidates AbstractBaseBehaviour::FindCandidates() const {
  // Filled by GetActionFromWinCondition while the finder is being created, and only then passed to
  // GetTargets.
  GoalData condition;
  const auto finder =
      ClassRegistry<AbstractActionForWinCondition>::All().Create(GetActionFromWinCondition(condition));
  if (!finder) throw std::invalid_argument("There are not Actions for these Win Conditions");
  return finder->GetTargets(condition);
}

void AbstractBaseBehaviour::SelectCandidateTile() {
  // Without this reset, a tile from an earlier turn would pass for a new target when SeekTarget
  // finds none.
  currentTile = nullptr;
  SeekTarget(FindCandidates());
  if (!currentTile) Debug::LogError("NO CURRENT TILE SELECTED");
}

// ---- Dying ----

void AbstractBaseBehaviour::HandleOnCharacterDeathNeeded() {
  // A refused request is dropped and not remembered. Requests in the dead or disabled state are
  // ignored too.
  if (!characterBehaviour->CanDie()) return;
  if (IsIn(idleState))
    Die();
  else if (IsActing())
    pendingDeath = true;
}

Routine AbstractBaseBehaviour::DieAtEndOfFrame() {
  co_await EndOfFrame();
  // Several reports in one frame can start this coroutine more than once. The first Die clears the
  // flag, so the others do nothing.
  if (pendingDeath) Die();
}

void AbstractBaseBehaviour::Die() {
  actionController->Disable();
  // Overrides call this before they enter the dead state, which reports done again. With the flag
  // already cleared, that report doesn't schedule a second death.
  pendingDeath = false;
}

void AbstractBaseBehaviour::DeadState::Enter(const FSM::Parameters& parameters) {
  // Scheduled turns are cancelled before the base class sends the done report.
  MyOwner().actionController->CancelScheduledTurns();
  DisableState::Enter(parameters);
  // Leaving an action can enable the trigger again, so it is switched off here whatever the
  // previous state was.
  MyOwner().actionController->Disable();
}

}  // namespace qv
