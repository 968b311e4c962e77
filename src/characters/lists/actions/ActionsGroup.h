#pragma once

#include "characters/lists/ActionSequence.h"

namespace qv {

// The actions of a group, which levels write with "Data" after their kinds.
struct GroupedActions : ActionList {
  bool isNamed = false;  // by the level, if only as an empty list
};

struct ActionsGroupData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = needAnimator = true; }
  void ShowingInEditor() override;
  std::string GetName() const override;

  bool loop = false;  // it never finishes by itself
  GroupedActions actionsDatas;

 private:
  void CheckActions(Reading& reading);
};

// A list inside of the list: runs its own actions once each time that it is entered, or round and round.
class ActionsGroup : public ActionWith<ActionsGroupData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void OnUpdate() override { sequence.Update(); }
  void ForcedStateExit() override;
  void ForcedStateEnter() override;
  // Finishes the action that runs in it, if there is one.
  void RaiseOnFinishAction() override;
  void DestroyComponent() override;
  std::string GetName() const override;

  AbstractAction* CurrentAction() const { return sequence.Current(); }
  void ChangeState(const std::string& stateName) { sequence.ChangeState(stateName, false); }

 private:
  ActionSequence sequence{*this, ActionSequence::GROUP};
};

}  // namespace qv
