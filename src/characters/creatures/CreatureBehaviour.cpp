/*
 * Runs a creature's action from start to finish. Entering the action state starts Act, which
 * awaits the subclass's LogicChain, lets the board settle, restores the trigger and counter if the
 * chain disabled them, and returns to idle. Leaving the state stops the coroutine and raises the
 * done event. Subclasses supply the chain and may use SeekTarget to choose currentTile.
 */
#include "characters/creatures/CreatureBehaviour.h"

#include "board/AbstractTile.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/director/AbstractActionController.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "engine/flow/Match3Logic.h"
#include "engine/moves/HintsController.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/describe/Describe.h"

namespace qv {

void CreatureBehaviour::Describe(ClassDescription& is) { is.Extends<AbstractBaseBehaviour>(); }

// ---- Settings from the level ----

void CreatureBehaviour::UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  AbstractBaseBehaviour::UpdateFromJson(jsonData, boardNumber);
  if (const auto* record = dynamic_cast<const CharacterCollectSerializer*>(&jsonData))
    TakeCollectPair(*record);
}

void CreatureBehaviour::TakeCollectPair(CharacterCollectSerializer record) {
  // The record is a copy, so clearing the offset doesn't alter the level's data.
  if (!IsHarderForExperts()) record.recipeOffset.mediumOffset = 0;
  TakeTilePair(record);
}

// ---- Action ----

void CreatureBehaviour::EnterActionState(const FSM::Parameters&) {
  if (const Ref<HintsController> hints = Match3Manager::Instance()->hintsController) hints->StopHintTiles();
  acting = Start(Act());
}

Routine CreatureBehaviour::Act() {
  co_await Start(LogicChain());
  co_await NextFrame();
  Match3Manager::Instance()->logic->TryCheckStableBoard();
  // The exchange also resets the flag, so a later action that never calls DisableTriggerAndCounter
  // doesn't enable or unlock anything.
  if (std::exchange(hasDisabledTrigger, false)) {
    actionController->Enable();
    UnlockUIPanel();
  }
  ChangeStateToIdle();
  // The creature passes through idle first, so the finished action is closed before the next one
  // begins.
  if (HasMoreToDo()) ChangeStateToAction();
}

void CreatureBehaviour::ExitActionState(FSM::FSMState*) {
  acting.Stop();
  characterBehaviour->RaiseOnCharacterDone();
}

void CreatureBehaviour::SeekTarget(const AbstractActionForWinCondition::Candidates& candidates) {
  // Each list is copied so that it can be filtered. Repeated entries survive the filter and keep
  // their weight: if the first list holds only moving tiles and the second holds A, A and B at
  // rest, A is picked two times out of three. If no list has a resting tile, currentTile keeps its
  // old value.
  for (auto tiles : candidates) {
    std::erase_if(tiles, [](const auto& tile) { return !tile || !IsAtRest(*tile); });
    if (tiles.empty()) continue;
    currentTile = GetWorld().random.PickAndRemove(tiles);
    return;
  }
}

void CreatureBehaviour::Die() {
  AbstractBaseBehaviour::Die();
  characterBehaviour->Die();
  if (uiCounterPanel) uiCounterPanel->FinishPanelUI();
  ChangeStateToDead();
}

// ---- Trigger and counter ----

void CreatureBehaviour::DisableTriggerAndCounter() {
  // Act reads this flag to undo both steps once the chain has finished.
  hasDisabledTrigger = true;
  actionController->Disable();
  BlockUIPanel();
}

void CreatureBehaviour::BlockUIPanel() {
  if (uiCounterPanel) uiCounterPanel->BlockUIPanel();
}

void CreatureBehaviour::UnlockUIPanel() {
  if (uiCounterPanel) uiCounterPanel->UnBlockUIPanel();
}

}  // namespace qv
