/*
 * Runs one step of the map's flow and reports which step comes next. Evaluate reads the data,
 * checks the condition and then either runs the action or raises OnConditionNotMet. A step whose
 * work takes longer calls ActionCompleted later, often through a subscription that untilOver owns.
 * Both ways out release the step's locks and subscriptions before they raise their event.
 */
#include "map/flow/FlowAction.h"

#include "core/log/Debugger.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/EnumNames.h"
#include "ui/input/InputManager.h"

namespace qv {

FlowAction::Class FlowAction::ClassNamed(const std::string& name) {
  return name.empty() ? nullptr : ClassRegistry<Component>::All().Find(name);
}

void FlowAction::Evaluate() {
  Debugger::LogVerbose("Evaluating MapAction: " + Info().name);
  Init();
  if (!CheckCondition()) return ConditionNotMet();
  Debugger::LogDebug("MapAction: " + Info().name + " condition TRUE. Executing action.");
  Action();
}

void FlowAction::ActionCompleted() {
  Debugger::LogDebug("MapAction: " + Info().name + " Action completed.");
  // Released before the event, because a listener may start the next step at once, and that step
  // may add the same lock context. Releasing afterwards could remove the new lock.
  ReleaseLocks();
  OnActionCompleted(*this, ActionWhenCompleted);
}

void FlowAction::ConditionNotMet() {
  Debugger::LogDebug("MapAction: " + Info().name + " condition FALSE. Condition not met.");
  ReleaseLocks();
  OnConditionNotMet(*this, ActionWhenConditionNotMet);
}

void FlowAction::Configure(std::string group, Class actionWhenCompleted, Class actionWhenConditionNotMet) {
  Group = std::move(group);
  ActionWhenCompleted = actionWhenCompleted;
  ActionWhenConditionNotMet = actionWhenConditionNotMet;
}

void FlowAction::MarkAsInserted() {
  Object().name = "[I] " + Info().name;
  isInserted = true;
}

void FlowAction::LockInput() {
  InputManager::Instance()->AddLockContext(InputManagerLockContext::MapFlowAction);
  // Remembers that this step added the lock, so that ReleaseLocks leaves the context alone for
  // steps that never locked.
  locksInput = true;
}

void FlowAction::ReleaseLocks() {
  // Ends the subscriptions made by CompleteOn, so that another raise of the same event can't
  // complete the step twice.
  untilOver.EndAllOwned();
  // May run twice, at the end of the step and in WhenDestroyed. The exchange makes the second run
  // do nothing, and the other check covers destruction after the InputManager has gone.
  if (std::exchange(locksInput, false) && InputManager::IsInstanceValid())
    InputManager::Instance()->RemoveLockContext(InputManagerLockContext::MapFlowAction);
}

const EnumNames& NamesOf(FlowActionType) {
  // clang-format off
  static const EnumNames names{
      "NONE", "LASTPLAYEDLEVELBUTTON", "SHOW_REWARDS", "SHOW_RATE", "UNLOCKNEXTLEVELBUTTON", "ANIMATEPATHDRAWER",
      "MOVEMAP", "MAPANIMATION", "SHOWMISSIONS", "SHOWCOMINGSOON", "SHOWNEXTPLANET", "SHOWNEXTLEVEINFO", "ENDPOINT"};
  // clang-format on
  return names;
}

// The list is indexed by the enum's value, so both must keep the same order. MOVEMAP, for example,
// is value 6 and gives "MoveMap".
FlowAction::Class ClassOf(FlowActionType type) {
  // clang-format off
  static constexpr const char* CLASSES[] = {
      "", "UpdateLastPlayedLevelButton", "ShowRewards", "ShowRate", "UnlockNextLevelButton", "AnimatePathDrawer",
      "MoveMap", "MapAnimation", "ShowMissions", "ShowComingSoon", "ShowNextPlanet", "ShowNextLevelInfo", "EndPoint"};
  // clang-format on
  const auto place = static_cast<std::size_t>(type);
  // The unsigned conversion turns a negative value into a very large one, so this one comparison
  // rejects values on both sides of the list.
  return place < std::size(CLASSES) ? FlowAction::ClassNamed(CLASSES[place]) : nullptr;
}

}  // namespace qv
