#pragma once

#include <string>

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

// One step of what happens whenever a map opens. It looks whether there is something for it to do, does it,
// and names the step that comes next. Steps are known by their exact class.
class FlowAction : public Component {
 public:
  using Class = const ClassInfo*;

  // The step of this name; null for a name that is empty or unknown.
  static Class ClassNamed(const std::string& name);

  // Reads what the step needs to know.
  virtual void Init() {}
  virtual bool CheckCondition() { return true; }
  // Has to lead to ActionCompleted, at once or when its work is over.
  virtual void Action() = 0;

  // Acts, or says that it need not.
  void Evaluate();
  void ActionCompleted();
  void ConditionNotMet();

  void Configure(std::string group, Class actionWhenCompleted, Class actionWhenConditionNotMet);
  void MarkAsInserted();
  bool IsInserted() const { return isInserted; }

  void WhenDestroyed() override { LetGo(); }

  std::string Group;  // neighbours of one group run side by side
  // Where the flow goes on; with none it ends.
  Class ActionWhenCompleted = nullptr;
  Class ActionWhenConditionNotMet = nullptr;

  Event<FlowAction&, Class> OnActionCompleted;
  Event<FlowAction&, Class> OnConditionNotMet;

 protected:
  // No button of a window acts until this step is over.
  void LockInput();

  // The step is over when this is raised. Say so before beginning the work, which may be over at once.
  template <class... Args>
  void CompleteOn(Event<Args...>& event) {
    event.Subscribe(&untilOver, [this](Args...) { ActionCompleted(); });
  }

  // Listens for the step until it is over.
  Owner untilOver;

 private:
  void LetGo();

  bool isInserted = false;
  bool locksInput = false;
};

// The steps by which others say where theirs belongs.
// clang-format off
enum class FlowActionType {
  NONE, LASTPLAYEDLEVELBUTTON, SHOW_REWARDS, SHOW_RATE, UNLOCKNEXTLEVELBUTTON, ANIMATEPATHDRAWER, MOVEMAP,
  MAPANIMATION, SHOWMISSIONS, SHOWCOMINGSOON, SHOWNEXTPLANET, SHOWNEXTLEVEINFO, ENDPOINT
};
// clang-format on
class EnumNames;
const EnumNames& NamesOf(FlowActionType);

// Null for NONE.
FlowAction::Class ClassOf(FlowActionType type);

// What a step is told when it is put into a running flow.
struct FlowActionConfiguration {
  FlowAction::Class ActionCompleted = nullptr;
  FlowAction::Class ConditionNotMet = nullptr;
  std::string Group;
};

}  // namespace qv
