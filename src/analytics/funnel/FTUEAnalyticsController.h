#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AnalyticsWrapperController;

// The funnel: tells how far a new player has come along a list of steps. Each step that is still to come is
// an object below it, whose senders wait for their moment. A step that is reported takes all earlier ones
// along, and after a restart the funnel goes on behind it.
class FTUEAnalyticsController : public Component {
 public:
  static constexpr const char* LAUNCHERS_PATH = "FTUEItems";

  static void Describe(ClassDescription& is);

  // A step's number is its place in the list. One without a template is never sent.
  void Configure(AnalyticsWrapperController& analyticsController, std::vector<std::string> ftueSteps);
  // Capitals don't matter.
  void Send(const std::string& ftueStepId) { Start(ManageFTUEStep(GetClearStepId(ftueStepId))); }

  static std::string GetClearStepId(std::string id);

 private:
  void GenerateStep(const std::string& id);
  Routine ManageFTUEStep(std::string id);
  void SendSingleFTUEStepId(const std::string& id) const;
  void SaveNextStep(int stepOrder) const;
  // -1 for one that is not listed; and for one that is not waited for.
  int GetOriginalStepIndex(const std::string& id) const;
  int GetCurrentStepIndex(const std::string& id) const;

  Ref<AnalyticsWrapperController> analyticsController;
  std::vector<std::string> stepIds;
  std::vector<Ref<SceneObject>> stepsIntances;
  std::map<std::string, std::string> stepsCustomNamesByStepId;
  bool ready = false;
  Event<> onConfigured;  // a step may be reported while it is being made
};

}  // namespace qv
