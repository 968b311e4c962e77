/*
 * Decides when the character's list may go on: after a number of board events, at once but with a
 * count of the passes, or not at all because the character leaves. The two counting actions keep
 * their counts as members, so these survive from one pass to the next. Board events arrive through
 * subscriptions made once at initialization, not through entering the action.
 */
#include "characters/lists/actions/PacingActions.h"

#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/ILevelInterface.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "ui/widgets/UICounter.h"

namespace qv {

// ---- Waiting for moves ----

void WaitForBoardEventActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("WaitForBoardEventAction");
  is.Field("eventType", &WaitForBoardEventActionData::eventType);
  is.Field("number", &WaitForBoardEventActionData::number);
  is.Field("uiPrefab", &WaitForBoardEventActionData::uiPrefab);
}

void WaitForBoardEventAction::Describe(ClassDescription& is) { is.Named("WaitForBoardEventAction"); }

void WaitForBoardEventAction::InitComponent() {
  AbstractAction::InitComponent();
  ILevelInterface::OnQVUiInitialized.Subscribe(this, &WaitForBoardEventAction::CreateUIPanel);
  if (data.eventType == AbstractActionData::BoardEvents::OnNewMove)
    Match3TurnDirector::OnNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) { ManageEvent(); });
  if (data.eventType == AbstractActionData::BoardEvents::OnGameStarted)
    Match3Logic::OnStartGame.Subscribe(this, [this](int) { ManageEvent(); });
}

void WaitForBoardEventAction::OnEnter() {
  AbstractAction::OnEnter();
  // On the first pass, the level itself shows the counter together with the tiles, so only show it on later
  // passes.
  if (!std::exchange(firstExecute, false)) BlockUI(false);
}

void WaitForBoardEventAction::DestroyComponent() {
  uiCounter.Remove();
  AbstractAction::DestroyComponent();
}

void WaitForBoardEventAction::ManageEvent() {
  if (!CanExecute()) return LogNote("NEW MOVE WITHOUT CAN EXECUTE (NOT PLAYING IN THIS MOMENT)");
  // With a number of 3, the counter shows 2, 1 and 0. The third event resets the count before it
  // raises the finish, and the counter then shows 3 again for the next round.
  const bool isDue = ++localIterations >= data.number;
  UpdateUICounter();
  if (!isDue) return;
  localIterations = 0;
  RaiseOnFinishAction();
  UpdateUICounter();
}

void WaitForBoardEventAction::SetCurrentTurns(int turns) {
  // Converts moves left into events counted. With a number of 5, 2 turns give a count of 3, and 7
  // turns are limited to a count of 0. Setting 0 turns doesn't finish the action; the next event
  // does.
  localIterations = std::max(0, std::min(data.number - turns, data.number));
  UpdateUICounter();
}

void WaitForBoardEventAction::BlockUI(bool isBlocked) {
  // Any call ends the special case of the first pass, so the next OnEnter shows the counter
  // itself.
  firstExecute = false;
  uiCounter.Block(isBlocked);
  UpdateUICounter();
}

void WaitForBoardEventAction::CreateUIPanel() {
  // Events may have been counted before the counter existed, so its text is set right after it is
  // created.
  uiCounter.Create(data.uiPrefab, Model());
  UpdateUICounter();
}

void WaitForBoardEventAction::UpdateUICounter() {
  if (UICounter* counter = uiCounter.Get())
    counter->SetText(ToText(std::max(0, data.number - localIterations)));
}

// ---- Counting passes ----

void ManageInternalVarActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("ManageInternalVarAction");
  is.Field("initialVal", &ManageInternalVarActionData::initialVal);
  is.Field("operation", &ManageInternalVarActionData::operation);
  is.Field("finalVal", &ManageInternalVarActionData::finalVal);
}

void ManageInternalVarAction::Describe(ClassDescription& is) { is.Named("ManageInternalVarAction"); }

void ManageInternalVarAction::InitComponent() {
  AbstractAction::InitComponent();
  value = data.initialVal;
}

void ManageInternalVarAction::OnEnter() {
  AbstractAction::OnEnter();
  value += data.operation;
  // From 0 in steps of 1 to 3, only the third pass raises the finish; later passes go beyond 3 and
  // don't. The comparison is exact, so the sum must hit finalVal precisely, as whole numbers do.
  if (value == data.finalVal)
    RaiseOnFinishAction();
  else
    OnFinishAction();
}

// ---- Leaving ----

void DestroyCharacterActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("DestroyCharacterAction");
  is.Field("delay", &DestroyCharacterActionData::delay);
}

void DestroyCharacterAction::Describe(ClassDescription& is) { is.Named("DestroyCharacterAction"); }

void DestroyCharacterAction::OnEnter() {
  AbstractAction::OnEnter();
  Start(Leave());
}

// The delay is independent of the animation's length, so it must be long enough to show it. The
// finish is not raised here.
Routine DestroyCharacterAction::Leave() {
  if (Animator* poses = Model().MyAnimator()) poses->Trigger("Leave");
  co_await Seconds(data.delay);
  MyCharacter().ForceDestruction();
}

}  // namespace qv
