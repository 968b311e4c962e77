#pragma once

#include <vector>

#include "characters/behaviours/AbstractBaseBehaviour.h"

namespace qv {

class AbstractTile;
class CharacterCollectSerializer;

// Base class of the creatures. A creature's action is a single coroutine, LogicChain, which keeps its locks
// in local variables. However the coroutine ends, the creature becomes idle again and reports that it is
// done.
class CreatureBehaviour : public AbstractBaseBehaviour {
 public:
  static void Describe(ClassDescription& is);

  // The level can define what the creature collects. Otherwise the template defines it.
  void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void Die() override;

  // Both functions do nothing if there is no counter.
  void BlockUIPanel();
  void UnlockUIPanel();

 protected:
  virtual Routine LogicChain() = 0;

  // Chooses a random resting tile from the first list that contains one.
  void SeekTarget(const AbstractActionForWinCondition::Candidates& candidates) override;
  void EnterActionState(const FSM::Parameters& parameters) override;
  void ExitActionState(FSM::FSMState* nextState) override;

  // Disables the trigger and the counter until the current action is over.
  void DisableTriggerAndCounter();

  // Whether the creature starts its next action immediately, without waiting for its trigger.
  virtual bool HasMoreToDo() const { return false; }
  // Whether players have to collect more tiles on the expert difficulty.
  virtual bool IsHarderForExperts() const { return false; }
  void TakeCollectPair(CharacterCollectSerializer record);

 private:
  Routine Act();

  RoutineRef acting;
  bool hasDisabledTrigger = false;
};

}  // namespace qv
