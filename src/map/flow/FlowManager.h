#pragma once

#include <optional>
#include <string>
#include <vector>

#include "map/flow/FlowAction.h"
#include "platform/content/Resource.h"

namespace qv {

// One step of a flow, as a designer writes it. Steps are named by their classes.
struct ActionData {
  static void Describe(ClassDescription& is);

  std::string templatePath;  // carries the step with its settings; without one they are the usual ones
  std::string type;
  std::string group;
  std::string ActionCompleted;
  std::string ConditionNotMet;
};

// A flow, such as "data/MapFlow".
struct FlowManagerData : Resource {
  static void Describe(ClassDescription& is);

  std::vector<qv::ActionData> ActionData;
};

// Runs the steps of a flow. Neighbours of one group are a batch and run side by side; the last of them to end
// says where the flow goes on.
class FlowManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Builds the steps, once. One that cannot be built is logged and left out.
  void Init();
  void ExecuteFlow();
  // Drops what was inserted, and goes back to the first step.
  void ResetToInitialState();

  // Puts a copy of a template behind the first step of a class, for this run. The flags say which of that
  // step's ends lead to it.
  void InsertAction(const SceneObject& actionToInsert, FlowAction::Class referenceAction,
                    const std::optional<FlowActionConfiguration>& configuration, bool insertAsCompleted,
                    bool insertAsConditionNotMet);

  bool IsRunning() const { return isRunning; }
  // The steps that have begun and not ended, for the log and for tests: "ShowRewards, MoveMap".
  std::string WaitingFor() const;

  Event<> OnFlowPreChecks;  // the moment to insert steps
  Event<> OnFlowStarted;
  Event<> OnFlowCompleted;

  const FlowManagerData* flowManagerData = nullptr;
  // Steps that stand in the scene, because they refer to things of it. They take the place of templates.
  std::vector<Ref<FlowAction>> overrideActionsList;

 private:
  FlowAction* Build(const ActionData& record);
  std::optional<std::size_t> PlaceOf(FlowAction::Class step) const;
  void ConfigureAction(FlowAction& action, const FlowActionConfiguration& configuration) const;
  void CheckNextActions();
  void ExecuteParallelBatch();
  void ExecuteAction(FlowAction& action);
  void OnActionLifeEnded(FlowAction& action, FlowAction::Class actionToJump);

  std::vector<Ref<FlowAction>> mapFlowActionsReference;  // as they were built
  std::vector<Ref<FlowAction>> actionsToProcess;         // with the inserted ones
  std::vector<Ref<FlowAction>> actionsBatch;             // those of the batch that have not ended
  std::size_t currentActionIndex = 0;                    // where the next batch begins
  bool isRunning = false;
  bool isAdvancing = false;
};

// Names the flows of a scene that has two.
class FlowManagerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<FlowManager> mapFlowManager;
  Ref<FlowManager> eventFlowManager;
};

}  // namespace qv
