/*
 * Steps through a list of actions and keeps the index, the stage of the current action and one
 * pending routine. Next leaves the current action and has Step choose the following one; Enter
 * then waits until that action can execute, subscribes to its finish event and enters it. The
 * finish event leaves the action and calls Next again, which closes the loop. Leaving, rewinding
 * and destroying all go through Halt, which cancels what is pending.
 */
#include "characters/lists/ActionSequence.h"

#include "characters/lists/Character.h"
#include "characters/lists/CharacterActions.h"

namespace qv {

void ActionSequence::Build(const ActionList& settings) {
  for (const auto& entry : settings) actions.push_back(AbstractAction::Make(*entry, host.Object()));
}

void ActionSequence::InitActions() {
  for (const Ref<AbstractAction>& action : actions) action->InitComponent();
}

void ActionSequence::DestroyActions() {
  Halt();
  for (const Ref<AbstractAction>& action : std::exchange(actions, {}))
    if (action) action->DestroyComponent();
}

AbstractAction* ActionSequence::Current() const {
  // An index of -1 becomes a huge unsigned number, so it fails the size test and gives null.
  const auto index = static_cast<std::size_t>(currentActionIndex);
  return stage != LEFT && index < actions.size() ? actions[index].Get() : nullptr;
}

void ActionSequence::Next() {
  if (Current()) Leave(true);
  wantsStep = true;
  // If an action finishes while it is being entered, the loop below is already running and will take the next
  // step.
  if (std::exchange(isStepping, true)) return;
  // Two passes and one extra step: with 3 actions, 7 steps run now, and an eighth request waits
  // for the next frame.
  for (std::size_t stepsLeft = 2 * actions.size() + 1; std::exchange(wantsStep, false); --stepsLeft) {
    if (stepsLeft > 0)
      CatchAndLog("an action", [this] { Step(); });
    else
      waiting = host.Start(ContinueInNextFrame());
  }
  isStepping = false;
}

Routine ActionSequence::ContinueInNextFrame() {
  co_await NextFrame();
  waiting = {};
  Next();
}

void ActionSequence::Step() {
  if (++currentActionIndex >= std::ssize(actions)) {
    ++executedLoops;
    // With onCompleted, -1 makes the next run begin at the first action. Without it, the list
    // wraps to 0 right here.
    currentActionIndex = onCompleted ? -1 : 0;
    if (onCompleted) return onCompleted();
    if (actions.empty()) return;
  }
  AbstractAction& action = *actions[static_cast<std::size_t>(currentActionIndex)];
  const AbstractActionData& settings = action.Settings();
  const bool lacksKey = !settings.executeOnKey.empty() &&
                        !action.MyCharacter().Actions()->GetTemporalData(settings.executeOnKey, false);
  stage = CHOSEN;
  // With executeAfterLoops at 2, the action is passed over while executedLoops is 0 or 1, and runs
  // from the third pass on.
  if (lacksKey || executedLoops < settings.executeAfterLoops) {
    if (lacksKey || kind == LIST) Leave(false);
    stage = LEFT;
    wantsStep = true;
  } else if (action.IsInitiated()) {
    waiting = host.Start(Enter(action));
  }
}

Routine ActionSequence::Enter(Ref<AbstractAction> action) {
  while (!action->CanExecute()) co_await NextFrame();
  if (action->Settings().enterAfterDelay > 0) co_await Seconds(action->Settings().enterAfterDelay);
  // An action that finishes inside OnEnter reaches Halt, which stops the routine in waiting. That
  // must no longer be this one.
  waiting = {};
  finish = action->OnFinishAction.Subscribe(&host, [this] {
    Leave(false);
    Next();
  });
  stage = ENTERED;
  action->OnEnter();
}

void ActionSequence::Update() {
  if (AbstractAction* action = Current(); action && stage == ENTERED) action->OnUpdate();
}

void ActionSequence::Halt() {
  waiting.Stop();
  finish.End();
  stage = LEFT;
  wantsStep = false;
}

void ActionSequence::Leave(bool isForced) {
  // Halt makes Current return null, so the action is fetched first.
  AbstractAction* action = Current();
  Halt();
  if (!action) return;
  action->OnExit();
  if (isForced) action->ForcedStateExit();
  if (!action->Settings().destroyAfterExecute) return;
  action->DestroyComponent();
  // Erasing moves the next action into this place. After erasing index 2 the index is 1, and Step
  // advances to 2 again.
  actions.erase(actions.begin() + currentActionIndex--);
}

void ActionSequence::Rewind() {
  AbstractAction* action = Current();
  Halt();
  currentActionIndex = -1;
  if (!action) return;
  action->ForcedStateExit();
  action->OnExit();
}

void ActionSequence::ChangeState(const std::string& stateName, bool callsForcedEnter) {
  // Loops over a copy, because Leave may erase from the list.
  for (const Ref<AbstractAction>& named : std::vector(actions)) {
    if (!named || named->Settings().actionName != stateName) continue;
    if (!Current() && !waiting.IsRunning()) return;
    Leave(true);
    const auto place = std::ranges::find(actions, named);
    // Step increments first, so a target at index 3 needs 2 here. If Leave has just erased the
    // target, the sequence simply goes on.
    if (place != actions.end()) currentActionIndex = static_cast<int>(place - actions.begin()) - 1;
    Next();
    if (callsForcedEnter && Current()) Current()->ForcedStateEnter();
  }
}

}  // namespace qv
