#pragma once

#include <string>

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

// One step of the flow that runs whenever a map opens. It checks whether it has anything to do, does it, and
// determines the next step. Steps are identified by their exact class.
class FlowAction : public Component {
 public:
  using Class = const ClassInfo*;

  // Returns the class with this name, or null if the name is empty or unknown.
  static Class ClassNamed(const std::string& name);

  // Reads the data that the step needs. Called before CheckCondition.
  virtual void Init() {}
  virtual bool CheckCondition() { return true; }
  // Runs the step. Must lead to a call of ActionCompleted, either immediately or when the work is done.
  virtual void Action() = 0;

  // Runs the step if its condition is met. Otherwise, calls ConditionNotMet.
  void Evaluate();
  void ActionCompleted();
  void ConditionNotMet();

  void Configure(std::string group, Class actionWhenCompleted, Class actionWhenConditionNotMet);
  void MarkAsInserted();
  bool IsInserted() const { return isInserted; }

  void WhenDestroyed() override { ReleaseLocks(); }

  std::string Group;  // consecutive steps of the same group run in parallel
  // The steps at which the flow continues. If null, the flow ends.
  Class ActionWhenCompleted = nullptr;
  Class ActionWhenConditionNotMet = nullptr;

  Event<FlowAction&, Class> OnActionCompleted;
  Event<FlowAction&, Class> OnConditionNotMet;

 protected:
  // Disables the buttons of all windows until this step has finished.
  void LockInput();

  // Finishes the step when the event is raised. Call this before starting the work, which may finish
  // immediately.
  template <class... Args>
  void CompleteOn(Event<Args...>& event) {
    event.Subscribe(&untilOver, [this](Args...) { ActionCompleted(); });
  }

  // Owns the step's subscriptions until it has finished.
  Owner untilOver;

 private:
  void ReleaseLocks();

  bool isInserted = false;
  bool locksInput = false;
};

// Identifies a step of the flow, for code that inserts another step.
// clang-format off
enum class FlowActionType {
  NONE, LASTPLAYEDLEVELBUTTON, SHOW_REWARDS, SHOW_RATE, UNLOCKNEXTLEVELBUTTON, ANIMATEPATHDRAWER, MOVEMAP,
  MAPANIMATION, SHOWMISSIONS, SHOWCOMINGSOON, SHOWNEXTPLANET, SHOWNEXTLEVEINFO, ENDPOINT
};
// clang-format on
class EnumNames;
const EnumNames& NamesOf(FlowActionType);

// Returns null for NONE.
FlowAction::Class ClassOf(FlowActionType type);

// Settings for a step that is inserted into a running flow.
struct FlowActionConfiguration {
  FlowAction::Class ActionCompleted = nullptr;
  FlowAction::Class ConditionNotMet = nullptr;
  std::string Group;
};

}  // namespace qv
