#pragma once

#include <functional>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractBaseBehaviour;
class CharacterBehaviour;

// A character's wish to act.
struct ActionReservation {
  std::function<void()> action;
  Ref<AbstractBaseBehaviour> behaviour;
  int priority = 0;  // the lower one starts first
  bool blocksInput = true;
  bool actsAlone = true;  // nothing else starts until somebody reports that it is done

  bool GetIfWaitForStableBoard() const;
};

// Says when the characters of a level act. They book a turn; it starts those of one priority together, unless
// one acts alone, and passes over whoever waits for the board to settle.
class CharactersDirector : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The level's. Where there is no level around the board, one is made.
  static CharactersDirector& Current();

  void WhenCreated() override;

  // What nothing holds back starts before this returns.
  void AskForTurn(ActionReservation reservation);
  // Takes back the oldest turn that this behaviour still waits for. False if there is none.
  bool CancelTurn(const AbstractBaseBehaviour& behaviour);
  // One of those that were started is over.
  void FinishAction();

  // Those who wait, the next one first.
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
  int actionsExecuting = 0;  // may fall below 0: characters also report when they die or their board is left
  int currentActionPriority = 0;
  bool actionBlocksFlow = false;
  bool isCheckingForActions = false;
};

}  // namespace qv
