/*
 * Shows the lives by polling HealthController in each frame instead of subscribing to changes,
 * which also keeps the timer running. One call supplies both the time text and whether lives are
 * unlimited, and this decides which of the two displays is visible. The button only raises an
 * event and leaves the offer to its listeners.
 */
#include "screens/hub/counters/LivesUIController.h"

#include "app/QVManager.h"
#include "economy/belongings/HealthController.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Label.h"

namespace qv {

void LivesUIController::Describe(ClassDescription& is) {
  is.Named("LivesUIController");
  is.Field("livesTransform", &LivesUIController::livesTransform);
  is.Field("livesCounter", &LivesUIController::livesCounter);
  is.Field("livesTimer", &LivesUIController::livesTimer);
  is.Field("unlimitedLivesTransform", &LivesUIController::unlimitedLivesTransform);
  is.Field("unlimitedLivesTimer", &LivesUIController::unlimitedLivesTimer);
  is.Field("livesButton", &LivesUIController::livesButton, is.FROM_OBJECT);
  is.Method("MoreLivesButton", &LivesUIController::MoreLivesButton);
}

void LivesUIController::UpdateLivesCounter() {
  // The counter may already get frames before the manager is ready. Until then, the labels keep
  // their text.
  if (!QVManager::IsReady()) return;
  HealthController& health = *QVManager::Instance()->healthController;
  bool isUnlimited = false;
  // This call also sets isUnlimited, so it has to come before the lines that choose the display.
  const std::string time = health.HealthTimeToString(isUnlimited);
  livesTransform->SetActive(!isUnlimited);
  unlimitedLivesTransform->SetActive(isUnlimited);
  (isUnlimited ? unlimitedLivesTimer : livesTimer)->text = time;
  livesCounter->text = health.PrintLivesLeft();
}

void LivesUIController::MoreLivesButton() { HealthController::OnMoreLivesWanted(); }

void LivesUIController::SetButtonInteractable(bool interactable) {
  livesButton->SetInteractable(interactable);
}

}  // namespace qv
