/*
 * Runs a nested list of actions as if it were a single action. InitComponent builds a separate
 * sequence from the child settings, and OnEnter starts it. A group that doesn't loop finishes
 * after its last child, while a looping one goes on until it is finished or left from outside.
 * Finish requests and forced enters are passed on to the current child.
 */
#include "characters/lists/actions/ActionsGroup.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Describe.h"

namespace qv {

template <>
struct Value<GroupedActions> {
  // Reading sets isNamed even for an empty array, so CheckActions can tell an empty list from a
  // missing one.
  static void Read(void* value, const Json& json, Reading& reading) {
    *static_cast<GroupedActions*>(value) = {ReadActions(json, reading), true};
  }
  static void Write(const void* value, Json& json) {
    json = WriteActions(*static_cast<const GroupedActions*>(value), "Data");
  }
  static constexpr ValueKind KIND{"an array of actions", Read, Write, detail::CopyPlain<GroupedActions>,
                                  true};
};

void ActionsGroupData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("ActionsGroup");
  is.Field("loop", &ActionsGroupData::loop);
  is.Field("actionsDatas", &ActionsGroupData::actionsDatas);
  is.AfterReading(&ActionsGroupData::CheckActions);
}

void ActionsGroupData::CheckActions(Reading& reading) {
  if (!actionsDatas.isNamed) reading.ReportProblem("missing \"actionsDatas\"");
}

void ActionsGroupData::ShowingInEditor() {
  AbstractActionData::ShowingInEditor();
  for (const auto& child : actionsDatas) child->ShowingInEditor();
}

// Joins the names without a separator: a child named "Jump" and an unnamed one of kind
// "AnimationAction" give "JumpAnimationAction".
std::string ActionsGroupData::GetName() const {
  std::string name;
  for (const auto& child : actionsDatas)
    name += child->actionName.empty() ? child->Kind() : child->actionName;
  return name;
}

void ActionsGroup::Describe(ClassDescription& is) { is.Named("ActionsGroup"); }

void ActionsGroup::InitComponent() {
  AbstractAction::InitComponent();
  // An empty group gets the callback even if loop is set, because it has no child that could ever
  // end it. The callback names the base class to finish the group directly, past the override in
  // this class.
  if (!data.loop || data.actionsDatas.empty())
    sequence.onCompleted = [this] { AbstractAction::RaiseOnFinishAction(); };
  sequence.Build(data.actionsDatas);
  sequence.InitActions();
}

void ActionsGroup::OnEnter() {
  AbstractAction::OnEnter();
  sequence.Next();
}

void ActionsGroup::ForcedStateExit() {
  AbstractAction::ForcedStateExit();
  // Rewinding makes the next OnEnter begin at the first child again.
  sequence.Rewind();
}

void ActionsGroup::ForcedStateEnter() {
  AbstractAction::ForcedStateEnter();
  if (CurrentAction()) CurrentAction()->ForcedStateEnter();
}

void ActionsGroup::RaiseOnFinishAction() {
  // Finishing the current child only moves the sequence on. The group itself is finished here only
  // when no child is current, and Rewind then cancels any pending step.
  if (CurrentAction()) return CurrentAction()->RaiseOnFinishAction();
  sequence.Rewind();
  AbstractAction::RaiseOnFinishAction();
}

void ActionsGroup::DestroyComponent() {
  sequence.DestroyActions();
  AbstractAction::DestroyComponent();
}

std::string ActionsGroup::GetName() const {
  std::string name = AbstractAction::GetName();
  for (const Ref<AbstractAction>& child : sequence.Actions()) name += "+" + child->GetName();
  return name;
}

}  // namespace qv
