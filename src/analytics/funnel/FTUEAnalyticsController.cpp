/*
 * Keeps one child object for each open step and closes them in order. Configure creates them from
 * the saved position on; their senders call Send, which reports the step and the open ones before
 * it, saves the progress and destroys their objects. When none is left, the end is reported and
 * the hub finishes the funnel. Reports and the save use a step's index in the configured list,
 * which stays the same while the list of open steps shrinks.
 */
#include "analytics/funnel/FTUEAnalyticsController.h"

#include "analytics/funnel/AbstractFTUEAnalyticsEventSender.h"
#include "analytics/hub/AnalyticsWrapperController.h"
#include "app/QVManager.h"
#include "app/updates/ExternalDataController.h"
#include "core/objects/CloneMarks.h"
#include "core/texts/LetterCase.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

void FTUEAnalyticsController::Describe(ClassDescription& is) { is.Named("FTUEAnalyticsController"); }

void FTUEAnalyticsController::Configure(AnalyticsWrapperController& hub, std::vector<std::string> ftueSteps) {
  analyticsController = hub;
  stepIds = std::move(ftueSteps);
  const int next = hub.context->GetMemoryCard().analytics.FtueNextStep();
  // With five steps and a saved value of 3, the steps 3 and 4 are created; with 5, none.
  for (int place = std::max(next, 0); place < std::ssize(stepIds); ++place) GenerateStep(stepIds[place]);
  // Set before the event is raised, so that later calls go straight through and don't wait for an
  // event that has passed.
  ready = true;
  onConfigured();
}

void FTUEAnalyticsController::GenerateStep(const std::string& id) {
  const SceneObject* original =
      IsPlainName(id) ? FindTemplate(Format("templates/{}/{}", LAUNCHERS_PATH, id)) : nullptr;
  if (!original) return;
  // The copy gets the template's exact name, because GetCurrentStepIndex finds open steps by name.
  stepsIntances.emplace_back(GetWorld().Instantiate(*original, &Object()))->name = original->name;
  const auto* sender = original->Find<AbstractFTUEAnalyticsEventSender>();
  if (sender && !sender->stepName.empty()) stepsCustomNamesByStepId.emplace(ToUpper(id), sender->stepName);
}

// The ID is taken by value, because the routine can outlive the caller's string while it waits.
Routine FTUEAnalyticsController::ManageFTUEStep(std::string id) {
  if (!ready) co_await onConfigured;
  const int number = GetOriginalStepIndex(id);
  if (number < 0 || !analyticsController->context->HasSave()) co_return;
  if (number == 0) analyticsController->SendFTUEStart();

  // If C, D and E are open and D is sent, its index 1 puts the end behind D, so C and D are
  // reported and E stays. A step that is no longer open gives -1 + 1 = 0, so nothing is reported.
  const auto behind = stepsIntances.begin() + GetCurrentStepIndex(id) + 1;
  const std::vector<Ref<SceneObject>> reached(stepsIntances.begin(), behind);
  stepsIntances.erase(stepsIntances.begin(), behind);
  for (const Ref<SceneObject>& step : reached)
    if (step) SendSingleFTUEStepId(step->name);
  SaveNextStep(number);
  // Destroyed last, because the reports above read the names from these objects.
  for (const Ref<SceneObject>& step : reached)
    if (step) step->DestroyNow();

  if (!stepsIntances.empty()) co_return;
  analyticsController->SendFTUEEnd();
  analyticsController->FinishFTUE();
}

void FTUEAnalyticsController::SendSingleFTUEStepId(const std::string& id) const {
  const auto custom = stepsCustomNamesByStepId.find(ToUpper(id));
  analyticsController->SendFTUEStep(GetOriginalStepIndex(id),
                                    custom == stepsCustomNamesByStepId.end() ? ToUpper(id) : custom->second);
}

void FTUEAnalyticsController::SaveNextStep(int stepOrder) const {
  int& next = analyticsController->context->GetMemoryCard().analytics.FtueNextStep();
  // The saved position doesn't move back: if it is 4, step 2 changes nothing, while step 4 raises
  // it to 5.
  if (next > stepOrder) return;
  next = stepOrder + 1;
  analyticsController->context->Root().SaveGame();
}

int FTUEAnalyticsController::GetOriginalStepIndex(const std::string& id) const {
  const auto step = std::ranges::find(stepIds, ToUpper(id), ToUpper);
  return id.empty() || step == stepIds.end() ? -1 : static_cast<int>(step - stepIds.begin());
}

int FTUEAnalyticsController::GetCurrentStepIndex(const std::string& id) const {
  const auto step = std::ranges::find_if(stepsIntances, [&](const Ref<SceneObject>& step) {
    return step && ToUpper(step->name) == ToUpper(id);
  });
  return step == stepsIntances.end() ? -1 : static_cast<int>(step - stepsIntances.begin());
}

// Trimming comes last, so that a space left over from a removed clone mark goes too.
std::string FTUEAnalyticsController::GetClearStepId(std::string id) {
  return std::string(Trimmed(ToUpper(WithoutCloneMarks(std::move(id)))));
}

}  // namespace qv
