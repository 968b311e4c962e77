#pragma once

#include <optional>
#include <string>
#include <vector>

#include "map/flow/FlowAction.h"
#include "platform/content/Resource.h"

namespace qv {

// One step of a flow, as defined in the content files. Steps are referred to by their class names.
struct ActionData {
  static void Describe(ClassDescription& is);

  // The template of the step, which contains its settings. If empty, the step has default settings.
  std::string templatePath;
  std::string type;
  std::string group;
  std::string ActionCompleted;
  std::string ConditionNotMet;
};

// The steps of a flow, such as "data/MapFlow".
struct FlowManagerData : Resource {
  static void Describe(ClassDescription& is);

  std::vector<qv::ActionData> ActionData;
};

// Runs the steps of a flow. Consecutive steps of the same group run in parallel, and the last one to finish
// determines where the flow continues.
class FlowManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Creates the steps. Call this only once. Steps that can't be created are logged and left out.
  void Init();
  void ExecuteFlow();
  // Removes all inserted steps, and returns to the first step.
  void ResetToInitialState();

  // Inserts a copy of the template actionToInsert after the first step of the class referenceAction, for the
  // current run only. The flags determine whether the new step runs when the step before it has been
  // completed, when the condition of that step is not met, or in both cases.
  void InsertAction(const SceneObject& actionToInsert, FlowAction::Class referenceAction,
                    const std::optional<FlowActionConfiguration>& configuration, bool insertAsCompleted,
                    bool insertAsConditionNotMet);

  bool IsRunning() const { return isRunning; }
  // Returns the names of the steps that have started but not finished, such as "ShowRewards, MoveMap". Used
  // by the log and by tests.
  std::string WaitingFor() const;

  Event<> OnFlowPreChecks;  // raised before the flow starts, so that steps can be inserted
  Event<> OnFlowStarted;
  Event<> OnFlowCompleted;

  const FlowManagerData* flowManagerData = nullptr;
  // Steps that are part of the scene, because they refer to its objects. They replace the steps of the same
  // class.
  std::vector<Ref<FlowAction>> overrideActionsList;

 private:
  FlowAction* Build(const ActionData& record);
  std::optional<std::size_t> PlaceOf(FlowAction::Class step) const;
  void ConfigureAction(FlowAction& action, const FlowActionConfiguration& configuration) const;
  void CheckNextActions();
  void ExecuteParallelBatch();
  void ExecuteAction(FlowAction& action);
  void OnActionLifeEnded(FlowAction& action, FlowAction::Class actionToJump);

  std::vector<Ref<FlowAction>> mapFlowActionsReference;  // the original steps, without inserted ones
  std::vector<Ref<FlowAction>> actionsToProcess;  // the steps of the current run, including inserted ones
  std::vector<Ref<FlowAction>> actionsBatch;      // the steps of the current batch that have not finished
  std::size_t currentActionIndex = 0;             // index of the first step of the next batch
  bool isRunning = false;
  bool isAdvancing = false;
};

// Stores references to the two FlowManagers of a scene: one for the map and one for events.
class FlowManagerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<FlowManager> mapFlowManager;
  Ref<FlowManager> eventFlowManager;
};

}  // namespace qv
