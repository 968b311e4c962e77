/*
 * Builds the steps of a flow from content records and runs them one batch at a time. Init fills
 * mapFlowActionsReference, and each run works on a copy, actionsToProcess, which InsertAction may
 * extend. ExecuteFlow resets that copy, raises the events and enters the loop in CheckNextActions.
 * A started step stays in actionsBatch until it reports to OnActionLifeEnded, which picks the next
 * index and continues the loop once the batch is empty.
 */
#include "map/flow/FlowManager.h"

#include "core/log/Debugger.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void ActionData::Describe(ClassDescription& is) {
  // `template` is a reserved word in C++, so the member can't have the same name as the field.
  is.Field("template", &ActionData::templatePath);
  is.Field("type", &ActionData::type);
  is.Field("group", &ActionData::group);
  is.Field("ActionCompleted", &ActionData::ActionCompleted);
  is.Field("ConditionNotMet", &ActionData::ConditionNotMet);
}

void FlowManagerData::Describe(ClassDescription& is) {
  is.Named("FlowManagerData");
  is.Field("ActionData", &FlowManagerData::ActionData);
}

void FlowManagerController::Describe(ClassDescription& is) {
  is.Named("FlowManagerController");
  is.Field("mapFlowManager", &FlowManagerController::mapFlowManager);
  is.Field("eventFlowManager", &FlowManagerController::eventFlowManager);
}

void FlowManager::Describe(ClassDescription& is) {
  is.Named("FlowManager");
  is.Field("flowManagerData", &FlowManager::flowManagerData);
  is.Field("overrideActionsList", &FlowManager::overrideActionsList);
}

// ---- Building ----

void FlowManager::Init() {
  if (!flowManagerData) return LogError("There is no flow manager data configured. Aborting");
  for (const ActionData& record : flowManagerData->ActionData) {
    FlowAction* action = Build(record);
    // A step that is left out is also missing as a jump target. A jump to it continues with the
    // step after the finished batch.
    if (!action) {
      LogError("Cannot create the step \"{}\" of the flow {}", record.type, flowManagerData->path);
      continue;
    }
    action->Configure(record.group, FlowAction::ClassNamed(record.ActionCompleted),
                      FlowAction::ClassNamed(record.ConditionNotMet));
    // Build already creates new steps under this object, but an override may be elsewhere in the
    // scene. With a common parent, the sibling indices in InsertAction are comparable.
    action->Object().SetParent(&Object());
    mapFlowActionsReference.push_back(action);
  }
}

// Tries three sources in order: an override of the same class, a copy of the template, and a new
// object with default settings. An override wins even if the record names a template.
FlowAction* FlowManager::Build(const ActionData& record) {
  const FlowAction::Class type = FlowAction::ClassNamed(record.type);
  // Searches from the back, so the last of several overrides of one class wins.
  for (auto placed = overrideActionsList.rbegin(); placed != overrideActionsList.rend(); ++placed) {
    if (!*placed || &(*placed)->Info() != type) continue;
    Debugger::LogWarning("Using override for action: " + record.type);
    return placed->Get();
  }
  if (!record.templatePath.empty()) {
    const FlowAction* original = FindTemplate<FlowAction>(record.templatePath);
    return original ? &GetWorld().Instantiate(*original, &Object()) : nullptr;
  }
  // Only a step without a template needs the class from here on, so this check comes after the
  // template branch.
  if (!type) return nullptr;
  SceneObject& object = GetWorld().NewObject(record.type, &Object());
  auto* action = dynamic_cast<FlowAction*>(&object.Add(*type));
  // The named class may be a component that is not a FlowAction. Remove the object made for it, so
  // that it doesn't stay in the scene.
  if (!action) object.Destroy();
  return action;
}

// Returns the first match if a class occurs more than once. A null class matches nothing.
std::optional<std::size_t> FlowManager::PlaceOf(FlowAction::Class step) const {
  for (std::size_t place = 0; place < actionsToProcess.size(); ++place)
    if (&actionsToProcess[place]->Info() == step) return place;
  return std::nullopt;
}

void FlowManager::InsertAction(const SceneObject& actionToInsert, FlowAction::Class referenceAction,
                               const std::optional<FlowActionConfiguration>& configuration,
                               bool insertAsCompleted, bool insertAsConditionNotMet) {
  // ExecuteFlow refills actionsToProcess before it raises OnFlowPreChecks, so a step inserted
  // before ExecuteFlow is called would be discarded. Insert from that event or later.
  const std::optional<std::size_t> place = PlaceOf(referenceAction);
  if (!place)
    return Debugger::LogWarning(Format("There is no: {} in flow. Skipping insert action.",
                                       referenceAction ? referenceAction->name : ""));
  const FlowAction* original = actionToInsert.Find<FlowAction>();
  if (!original) return LogError("{} is not a flow step", actionToInsert.name);

  FlowAction& reference = *actionsToProcess[*place];
  FlowAction& action = GetWorld().Instantiate(*original, &Object());
  action.MarkAsInserted();
  if (configuration) ConfigureAction(action, *configuration);
  action.Object().SetSiblingIndex(reference.Object().SiblingIndex() + 1);

  // Insert the new step behind the reference step and the steps that follow it in the same group. All of them
  // must lead to the new step, because any of them may finish last.
  std::size_t next = *place;
  // If steps 2, 3 and 4 share a group and the reference is step 2, all three are redirected and
  // the new step gets index 4 + 1 = 5. A reference without a group redirects only itself.
  do {
    FlowAction& before = *actionsToProcess[next++];
    if (insertAsCompleted) before.ActionWhenCompleted = &action.Info();
    if (insertAsConditionNotMet) before.ActionWhenConditionNotMet = &action.Info();
  } while (!reference.Group.empty() && next < actionsToProcess.size() &&
           actionsToProcess[next]->Group == reference.Group);
  actionsToProcess.insert(actionsToProcess.begin() + next, action);
  Debugger::LogInfo(Format("Inserting action: {} after: {}. {}", action.Info().name, referenceAction->name,
                           insertAsCompleted ? "After action is completed." : "If condition not met."));
}

// The group is always replaced, but a jump target only if its class is in the current run.
// Otherwise the copy keeps its own target.
void FlowManager::ConfigureAction(FlowAction& action, const FlowActionConfiguration& configuration) const {
  action.Group = configuration.Group;
  if (PlaceOf(configuration.ActionCompleted)) action.ActionWhenCompleted = configuration.ActionCompleted;
  if (PlaceOf(configuration.ConditionNotMet))
    action.ActionWhenConditionNotMet = configuration.ConditionNotMet;
}

// ---- Running ----

void FlowManager::ResetToInitialState() {
  // Destroy the inserted steps before the list is overwritten, because only actionsToProcess
  // refers to them here.
  for (const Ref<FlowAction>& action : actionsToProcess)
    if (action && action->IsInserted()) action->Object().Destroy();
  actionsToProcess = mapFlowActionsReference;
  actionsBatch.clear();
  currentActionIndex = 0;
}

void FlowManager::ExecuteFlow() {
  ResetToInitialState();
  // Handlers can insert steps now, because the list has been reset and no step of this run has
  // started.
  OnFlowPreChecks();
  OnFlowStarted();
  isRunning = true;
  CheckNextActions();
}

// Starts the steps in a loop. This avoids recursion, because steps may finish before their own call returns.
void FlowManager::CheckNextActions() {
  // A step that finishes synchronously gets here through OnActionLifeEnded while the loop below is
  // still active. The nested call returns, and the loop sees the empty batch and continues.
  if (std::exchange(isAdvancing, true)) return;
  while (actionsBatch.empty() && currentActionIndex < actionsToProcess.size()) ExecuteParallelBatch();
  isAdvancing = false;
  if (!actionsBatch.empty()) return;
  // Cleared before the event, so that a handler sees a finished flow and can start it again.
  isRunning = false;
  OnFlowCompleted();
}

void FlowManager::ExecuteParallelBatch() {
  // Collects the whole batch before starting any step. Otherwise a first step that finishes at
  // once would empty the batch, and the flow would move on without the rest of the group. The
  // groups "", "A", "A", "B" give batches of 1, 2 and 1 steps.
  const std::string group = actionsToProcess[currentActionIndex]->Group;
  do actionsBatch.push_back(actionsToProcess[currentActionIndex++]);
  while (!group.empty() && currentActionIndex < actionsToProcess.size() &&
         actionsToProcess[currentActionIndex]->Group == group);
  // Iterates over a copy, because steps that finish synchronously are erased from actionsBatch
  // during the loop.
  for (const Ref<FlowAction>& action : std::vector(actionsBatch)) ExecuteAction(*action);
}

void FlowManager::ExecuteAction(FlowAction& action) {
  action.OnActionCompleted.Subscribe(this, &FlowManager::OnActionLifeEnded);
  action.OnConditionNotMet.Subscribe(this, &FlowManager::OnActionLifeEnded);
  try {
    action.Evaluate();
  } catch (...) {
    // Log the error and continue with the following steps, because they enable the player's input again.
    LogCaught("a step of the map's flow");
    action.ConditionNotMet();
  }
}

void FlowManager::OnActionLifeEnded(FlowAction& action, FlowAction::Class actionToJump) {
  action.OnActionCompleted.Unsubscribe(this, &FlowManager::OnActionLifeEnded);
  action.OnConditionNotMet.Unsubscribe(this, &FlowManager::OnActionLifeEnded);
  // A step that is not in the batch, such as one left over from before a reset, is ignored. While
  // others are still running, the jump target of this step is dropped: only the last one to finish
  // decides.
  if (std::erase(actionsBatch, Ref<FlowAction>(action)) == 0 || !actionsBatch.empty()) return;

  // Without a target the flow ends, since an index past the last step stops the loop. A target
  // that is not in the list leaves the index just behind the batch.
  if (!actionToJump) {
    currentActionIndex = actionsToProcess.size();
  } else if (const std::optional<std::size_t> place = PlaceOf(actionToJump)) {
    Debugger::LogInfo("Going in flow to: " + actionToJump->name);
    currentActionIndex = *place;
  } else {
    LogError("There is no: {} in flow. Skipping jump in flow.", actionToJump->name);
  }
  CheckNextActions();
}

std::string FlowManager::WaitingFor() const {
  std::string names;
  for (const Ref<FlowAction>& action : actionsBatch)
    names += (names.empty() ? "" : ", ") + action->Info().name;
  return names;
}

}  // namespace qv
