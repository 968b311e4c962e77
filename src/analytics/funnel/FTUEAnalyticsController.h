#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AnalyticsWrapperController;

// Manages the funnel, which reports how far new players get through a list of steps. Each step that has not
// been reported yet is a child object, whose senders wait for their event. Reporting a step also reports all
// earlier ones that are still open. After a restart, the funnel continues after the last reported step.
class FTUEAnalyticsController : public Component {
 public:
  static constexpr const char* LAUNCHERS_PATH = "FTUEItems";

  static void Describe(ClassDescription& is);

  // A step's number is its index in ftueSteps. Steps without a template are never sent.
  void Configure(AnalyticsWrapperController& analyticsController, std::vector<std::string> ftueSteps);
  // The ID is case-insensitive.
  void Send(const std::string& ftueStepId) { Start(ManageFTUEStep(GetClearStepId(ftueStepId))); }

  static std::string GetClearStepId(std::string id);

 private:
  void GenerateStep(const std::string& id);
  Routine ManageFTUEStep(std::string id);
  void SendSingleFTUEStepId(const std::string& id) const;
  void SaveNextStep(int stepOrder) const;
  // GetOriginalStepIndex returns the index in the configured list, GetCurrentStepIndex the index among the
  // open steps. Both return -1 if the step is not found.
  int GetOriginalStepIndex(const std::string& id) const;
  int GetCurrentStepIndex(const std::string& id) const;

  Ref<AnalyticsWrapperController> analyticsController;
  std::vector<std::string> stepIds;
  std::vector<Ref<SceneObject>> stepsIntances;
  std::map<std::string, std::string> stepsCustomNamesByStepId;
  bool ready = false;
  Event<> onConfigured;  // steps reported during Configure wait for this
};

}  // namespace qv
