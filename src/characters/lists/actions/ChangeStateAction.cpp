/*
 * Moves a character on to a named action, using one entry of changeState per run. OnEnter takes
 * one of two paths: a switch of the own character is handed to its list, while a switch of another
 * character first passes through WaitForOtherCharacter. Both paths end in SwitchLater, which waits
 * for the entry's delay. The index in the data is the state kept between runs, and
 * RaiseOnFinishAction advances it.
 */
#include "characters/lists/actions/ChangeStateAction.h"

#include "characters/lists/CharacterActions.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

Routine SwitchLater(Ref<CharacterActions> list, ChangeStateActionData::CharacterState state) {
  co_await Seconds(state.delay);
  list->ChangeState(state.stateName);
}

}  // namespace

void ChangeStateActionData::CharacterState::Describe(ClassDescription& is) {
  is.Field("characterName", &CharacterState::characterName);
  is.Field("stateName", &CharacterState::stateName);
  is.Field("delay", &CharacterState::delay);
}

void ChangeStateActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("ChangeStateAction");
  is.Needs({"changeStates"});
  is.Field("changeStates", &ChangeStateActionData::changeState);
  is.Field("loop", &ChangeStateActionData::loop);
}

void ChangeStateActionData::ChangeToNextState() {
  // With two entries and loop set, index goes 0, 1, 0. Without loop it reaches 2, and
  // CurrentChangeState returns null from then on.
  if (++index >= changeState.size() && loop) index = 0;
}

void ChangeStateAction::Describe(ClassDescription& is) { is.Named("ChangeStateAction"); }

void ChangeStateAction::OnEnter() {
  AbstractAction::OnEnter();
  const CharacterState* state = data.CurrentChangeState();
  if (!state || state->stateName.empty()) return RaiseOnFinishAction();
  if (state->characterName.empty()) {
    // Started on the list because the switch belongs to it. OnExit only stops the routine in
    // waiting.
    List().Start(SwitchLater(List(), *state));
    return;
  }
  for (CharacterActions* other : GetWorld().FindAll<CharacterActions>()) {
    if (other->CharacterName() != state->characterName) continue;
    waiting = Start(WaitForOtherCharacter(other, *state));
    return;
  }
  RaiseOnFinishAction();
}

Routine ChangeStateAction::WaitForOtherCharacter(Ref<CharacterActions> other, CharacterState state) {
  const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
  while (other && (other->isChangeStateLock || !engine->IsBoardStable())) {
    // Swaps stay allowed while the other character is locked, since that lock may last long after
    // the board has settled.
    if (!other->isChangeStateLock) engine->BlockSwapsUntilStable();
    co_await NextFrame();
  }
  if (other) {
    List().SetTemporalData(changeStateKey, other->CharacterName() + "-" + state.stateName);
    other->Start(SwitchLater(other, state));
  }
  RaiseOnFinishAction();
}

void ChangeStateAction::RaiseOnFinishAction() {
  data.ChangeToNextState();
  AbstractAction::RaiseOnFinishAction();
}

}  // namespace qv
