#pragma once

#include <functional>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractBaseBehaviour;
class CharacterBehaviour;

// A turn that a character has scheduled.
struct ActionReservation {
  std::function<void()> action;
  Ref<AbstractBaseBehaviour> behaviour;
  int priority = 0;  // lower values start first
  bool blocksInput = true;
  bool actsAlone = true;  // no other action starts until a character reports that it is done

  bool GetIfWaitForStableBoard() const;
};

// Decides when the characters of a level act. Characters schedule turns, and the director starts all turns of
// the same priority together unless one of them has to act alone. A turn that waits for a stable board
// doesn't delay those behind it.
class CharactersDirector : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns the level's director. Creates one if the board isn't part of a level.
  static CharactersDirector& Current();

  void WhenCreated() override;

  // Schedules a turn. If nothing delays the action, it starts before this returns.
  void AskForTurn(ActionReservation reservation);
  // Cancels the behaviour's oldest turn that hasn't started yet. Returns false if there is none.
  bool CancelTurn(const AbstractBaseBehaviour& behaviour);
  // Called when a started action is over.
  void FinishAction();

  // The turns that haven't started yet, next one first.
  const std::vector<ActionReservation>& ActionsReservedPool() const { return actionsReservedPool; }

 private:
  void ActionAdderToPool(ActionReservation reservation);
  void CheckForActions();
  Routine ActionsExcuter();
  void StartActions();
  void InvokeAction(const ActionReservation& reservation);
  void HandleOnCharacterDone(CharacterBehaviour& character);

  std::vector<ActionReservation> actionsReservedPool;
  std::vector<Ref<CharacterBehaviour>> startedCharacters;
  // May be negative, because characters also report that they are done when they die or their board is left.
  int actionsExecuting = 0;
  int currentActionPriority = 0;
  bool actionBlocksFlow = false;
  bool isCheckingForActions = false;
};

}  // namespace qv
