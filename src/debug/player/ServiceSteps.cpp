/*
 * Provides steps that answer permission requests, report a chapter as completed and compare the
 * scheduled reminders, and a check for running uploads. The readers parse their words once and
 * return a closure that does the work later. A closure that returns false has not succeeded yet
 * and can be tried again.
 */
#include "debug/player/ServiceSteps.h"

#include <iterator>

#include "app/QVManager.h"
#include "app/cloud/CloudManager.h"
#include "map/flow/NewsSteps.h"
#include "platform/program/PlayerSteps.h"
#include "platform/services/Notifications.h"
#include "platform/services/Permissions.h"

namespace qv {

namespace {

PlayerSteps::Attempt ReadAgrees(std::istream&) {
  return [](TouchScript&) {
    // The answer stays installed after the step has ended, so later requests get it too.
    World::Current().Get<Permissions>().simulatedPlayer = [](const auto&) { return true; };
    return true;
  };
}

PlayerSteps::Attempt ReadCompletes(std::istream& words) {
  std::string chapter;
  if (!(words >> chapter)) return nullptr;
  return [chapter](TouchScript&) {
    if (QVManager::IsReady()) ChapterEndStep::OnMapCompleted(chapter);
    return QVManager::IsReady();
  };
}

std::vector<int> ScheduledIds() {
  std::vector<int> ids;
  for (const auto& entry : World::Current().Get<Notifications>().Scheduled())
    ids.push_back(entry.notification.id);
  return ids;
}

PlayerSteps::Attempt ReadReminders(std::istream& words) {
  // The order counts: "3 5" does not match reminders scheduled as 5, 3. Without numbers, the step
  // succeeds when nothing is scheduled.
  const std::vector<int> ids{std::istream_iterator<int>(words), std::istream_iterator<int>()};
  return [ids](TouchScript&) { return ScheduledIds() == ids; };
}

}  // namespace

void RegisterServiceSteps() {
  PlayerSteps& steps = PlayerSteps::All();
  steps.Add("agrees", ReadAgrees);
  steps.Add("completes", ReadCompletes);
  steps.Add("reminders", ReadReminders);
  steps.existenceChecks["cloud"] = [](const std::string& name) {
    return name == "any upload" && QVManager::IsReady() && QVManager::Instance()->cloudManager->IsUploading();
  };
}

}  // namespace qv
