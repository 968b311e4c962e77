/*
 * Connects a trigger to the events of its character and behaviour, and schedules turns with the
 * director. The events are shared between characters, so the handlers first compare the sender
 * with their own. ManageAction takes one reshuffle hold per turn, and the hold goes when the
 * action finishes, when the turn is cancelled, or when the character is done before acting.
 * Enabling can be repeated, but retiring is final.
 */
#include "characters/director/AbstractActionController.h"

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/director/CharactersDirector.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"

namespace qv {

void AbstractActionController::WhenCreated() {
  characterBehaviour = Object().FindInParents<CharacterBehaviour>();
  baseBehaviour = Object().Find<AbstractBaseBehaviour>();
  CharacterBehaviour::OnEnable.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) Enable();
  });
  CharacterBehaviour::OnDisable.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour != &character) return;
    Disable();
    CancelScheduledTurns();
  });
  CharacterBehaviour::OnDead.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) Retire();
  });
  CharacterBehaviour::OnCharacterDone.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour != &character) return;
    // If the turn ended before its action began, OnActionFinished isn't raised, so release the hold here.
    const auto& waiting = CharactersDirector::Current().ActionsReservedPool();
    const auto isOwn = [this](const ActionReservation& one) { return one.behaviour == baseBehaviour; };
    // A running action gives up its hold in OnActionFinished, and a waiting turn still needs its
    // own, so the holds are dropped only if there is neither.
    if (!baseBehaviour->IsActing() && std::none_of(waiting.begin(), waiting.end(), isOwn))
      noReshuffle.clear();
    HandleOnCharacterDone();
  });
  AbstractBaseBehaviour::OnActionStarted.Subscribe(this, [this](AbstractBaseBehaviour& behaviour) {
    if (baseBehaviour == &behaviour) HandleOnActionStarted();
  });
  AbstractBaseBehaviour::OnActionFinished.Subscribe(this, [this](AbstractBaseBehaviour& behaviour) {
    if (baseBehaviour != &behaviour) return;
    // The list may already be empty, because the handler above can clear it first.
    if (!noReshuffle.empty()) noReshuffle.pop_front();
    HandleOnActionFinished();
  });
  Match3Logic::OnBoardDone.Subscribe(this, [this] {
    if (characterBehaviour->IsOnActiveBoard()) Retire();
  });
}

// ---- Enabling and disabling ----

void AbstractActionController::Enable() {
  // The test of isEnabled keeps WhenTriggerEnabled from running twice in a row, which would repeat
  // the work of derived triggers.
  if (isEnabled || isRetired || !characterBehaviour->IsOnActiveBoard()) return;
  isEnabled = true;
  WhenTriggerEnabled();
}

void AbstractActionController::Disable() {
  if (std::exchange(isEnabled, false)) WhenTriggerDisabled();
}

void AbstractActionController::Retire() {
  // Set before Disable, so that nothing called from there can enable the trigger again.
  isRetired = true;
  Disable();
  CancelScheduledTurns();
}

// ---- Turns ----

void AbstractActionController::ManageAction() {
  // The hold has to exist before the request, because the action may finish inside AskForTurn and
  // then removes it.
  noReshuffle.emplace_back(LevelHolds::reshuffle, this);
  CharactersDirector::Current().AskForTurn(
      {DoAction, baseBehaviour, priority, characterBehaviour->charBlocksInput, actsAlone});
}

void AbstractActionController::CancelScheduledTurns() {
  // Each cancelled turn gives back one hold. With one action running and two turns waiting, three
  // holds shrink to one, which the running action still needs.
  while (CharactersDirector::Current().CancelTurn(*baseBehaviour))
    if (!noReshuffle.empty()) noReshuffle.pop_back();
}

// ---- Counter ----

UICounterPanel* AbstractActionController::Panel() const { return baseBehaviour->uiCounterPanel.Get(); }

void AbstractActionController::SetUpCounter(UICounterPanelConfigurator& configurator) const {
  if (const auto pair = GetTilePairIfExists()) configurator.CountTiles(*pair);
}

void AbstractActionController::ResetCounterData() {
  if (Panel()) Panel()->ResetUI();
}

}  // namespace qv
