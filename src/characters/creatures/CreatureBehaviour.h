#pragma once

#include <vector>

#include "characters/behaviours/AbstractBaseBehaviour.h"

namespace qv {

class AbstractTile;
class CharacterCollectSerializer;

// What all creatures share. A creature's action is one routine, its LogicChain, which keeps what it locks in
// locals. However that routine ends, the creature is idle again and reports that it is done.
class CreatureBehaviour : public AbstractBaseBehaviour {
 public:
  static void Describe(ClassDescription& is);

  // The level may say what it collects; otherwise its template does.
  void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void Die() override;

  // These do nothing without a counter.
  void BlockUIPanel();
  void UnlockUIPanel();

 protected:
  virtual Routine LogicChain() = 0;

  // Any tile at rest out of the first list that has one.
  void SeekTarget(const AbstractActionForWinCondition::Candidates& candidates) override;
  void EnterActionState(const FSM::Parameters& parameters) override;
  void ExitActionState(FSM::FSMState* nextState) override;

  // Its trigger and its counter rest until this action is over.
  void StandDown();

  // Whether it goes straight from one action into the next, without a trigger.
  virtual bool HasMoreToDo() const { return false; }
  // Whether experts have to collect more for it.
  virtual bool IsHarderForExperts() const { return false; }
  void TakeCollectPair(CharacterCollectSerializer record);

 private:
  Routine Act();

  RoutineRef acting;
  bool hasStoodDown = false;
};

}  // namespace qv
