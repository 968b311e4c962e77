#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"

namespace qv {

struct ChangeStateActionData : AbstractActionData {
  struct CharacterState {
    static void Describe(ClassDescription& is);
    std::string characterName;  // empty for the action's own character
    std::string stateName;
    float delay = 0;  // seconds
  };

  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  // Returns null when all entries have been used.
  const CharacterState* CurrentChangeState() const {
    return index < changeState.size() ? &changeState[index] : nullptr;
  }
  void ChangeToNextState();

  std::vector<CharacterState> changeState;
  bool loop = false;
  std::size_t index = 0;
};

// Switches a character to the action with a given name. Each run uses the next entry of changeState. Waits
// for a stable board before switching another character.
class ChangeStateAction : public ActionWith<ChangeStateActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;
  void OnExit() override { waiting.Stop(); }
  void RaiseOnFinishAction() override;

  bool HasPendingStates() const { return data.CurrentChangeState() != nullptr; }

 private:
  using CharacterState = ChangeStateActionData::CharacterState;
  Routine WaitForOtherCharacter(Ref<CharacterActions> other, CharacterState state);

  RoutineRef waiting;
};

}  // namespace qv
