#pragma once

#include "characters/lists/ActionSequence.h"

namespace qv {

// The actions of a group. They are saved with the suffix "Data" after the name of their kind, as in
// "FindTileActionData". The suffix is optional when reading.
struct GroupedActions : ActionList {
  bool isNamed = false;  // whether the level contains the list, even an empty one
};

struct ActionsGroupData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = needAnimator = true; }
  void ShowingInEditor() override;
  std::string GetName() const override;

  bool loop = false;  // if set, the group never finishes by itself
  GroupedActions actionsDatas;

 private:
  void CheckActions(Reading& reading);
};

// A nested list of actions. Runs its actions once each time it is entered, or in a loop.
class ActionsGroup : public ActionWith<ActionsGroupData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void OnUpdate() override { sequence.Update(); }
  void ForcedStateExit() override;
  void ForcedStateEnter() override;
  // Finishes the current action of the group. If there is none, finishes the group itself.
  void RaiseOnFinishAction() override;
  void DestroyComponent() override;
  std::string GetName() const override;

  AbstractAction* CurrentAction() const { return sequence.Current(); }
  void ChangeState(const std::string& stateName) { sequence.ChangeState(stateName, false); }

 private:
  ActionSequence sequence{*this, ActionSequence::GROUP};
};

}  // namespace qv
