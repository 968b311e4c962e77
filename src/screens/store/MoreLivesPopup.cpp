/*
 * Shows how many lives the player has and offers a refill if some are missing. UpdateUI does the
 * main work: it reads the HealthController afresh and derives every panel, button and text from
 * that, so it can be called at any time and in any order. Changes to the lives, a new
 * configuration and the window's own events all lead to it. A refill goes through the purchase
 * code of the base class.
 */
#include "screens/store/MoreLivesPopup.h"

#include "app/QVManager.h"
#include "core/log/Debug.h"
#include "economy/belongings/HealthController.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"

namespace qv {

namespace {

// Returns null if the popup is shown on its own, without a QVManager.
HealthController* LivesOfPlayer() {
  return QVManager::Current() ? QVManager::Instance()->healthController.Get() : nullptr;
}

}  // namespace

void MoreLivesWindowConfigurator::Describe(ClassDescription& is) {
  is.Extends<VirtualPurchaseWindowConfigurator>();
  is.Named("MoreLivesWindowConfigurator");
  is.Field("unlimitedHeaderText", &MoreLivesWindowConfigurator::unlimitedHeaderText);
  is.Field("livesCount", &MoreLivesWindowConfigurator::livesCount);
  is.Field("unlimitedSign", &MoreLivesWindowConfigurator::unlimitedSign);
  is.Field("fullPanel", &MoreLivesWindowConfigurator::fullPanel);
  is.Field("fullOkButton", &MoreLivesWindowConfigurator::fullOkButton);
  is.Field("notFullPanel", &MoreLivesWindowConfigurator::notFullPanel);
  is.Field("lifes_message", &MoreLivesWindowConfigurator::lifes_message);
  is.Field("minutesLabel", &MoreLivesWindowConfigurator::minutesLabel);
  is.Field("normalTimer", &MoreLivesWindowConfigurator::normalTimer);
  is.Field("refillButton", &MoreLivesWindowConfigurator::refillButton);
  is.Field("unlimitedTimer", &MoreLivesWindowConfigurator::unlimitedTimer);
  is.Field("unlimitedOkButton", &MoreLivesWindowConfigurator::unlimitedOkButton);
  is.Field("normalHeaderKey", &MoreLivesWindowConfigurator::normalHeaderKey);
  is.Field("unlimitedHeaderKey", &MoreLivesWindowConfigurator::unlimitedHeaderKey);
  is.Field("unlimitedDescriptionKey", &MoreLivesWindowConfigurator::unlimitedDescriptionKey);
}

void MoreLivesWindowConfigurator::WhenStarted() {
  // Keeps an open popup up to date when the number of lives changes, for instance when one is
  // regained.
  HealthController::OnLivesValueChanged.Subscribe(this, &MoreLivesWindowConfigurator::UpdateUI);
}

void MoreLivesWindowConfigurator::EachFrame() {
  if (HealthController* health = LivesOfPlayer())
    PutText(minutesLabel, health->HealthTimeToString(isUnlimitedTime));
}

// The base class takes in the configuration first, since UpdateUI asks for the current store info.
void MoreLivesWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  VirtualPurchaseWindowConfigurator::DynamicConfigure(configuration);
  UpdateUI();
}

void MoreLivesWindowConfigurator::UpdateUI() {
  // Update the balance, because gems may have been bought in the shop.
  if (CurrentVirtualStoreInfo()) ConfigureUI(nullptr);
  HealthController* health = LivesOfPlayer();
  // Without a controller, the panels and buttons below stay as they are.
  if (!health) return;
  const int lives = health->GetLivesLeft();
  const bool isUnlimited = health->IsInfiniteLivesActive();
  // Exactly one of isUnlimited, isFull and isMissing is true. Unlimited lives take precedence: a
  // player with all lives and an active unlimited period sees only the unlimited state.
  const bool isFull = !isUnlimited && health->IsLifeAtMax();
  const bool isMissing = !isUnlimited && !isFull;

  Localize::Show(unlimitedHeaderText, isUnlimited ? unlimitedHeaderKey : normalHeaderKey);
  PutText(livesCount, isUnlimited ? "" : ToText(lives));
  unlimitedSign->SetActive(isUnlimited);
  fullPanel->SetActive(isFull);
  fullOkButton->Object().SetActive(isFull);
  // Also active for unlimited lives, because this panel contains that state's objects as well.
  notFullPanel->SetActive(!isFull);
  normalTimer->SetActive(isMissing);
  refillButton->Object().SetActive(isMissing);
  unlimitedTimer->SetActive(isUnlimited);
  unlimitedOkButton->Object().SetActive(isUnlimited);
  // Hidden buttons are included, so whichever one a later update reveals can be pressed.
  for (const Ref<Button>& button : {fullOkButton, refillButton, unlimitedOkButton})
    button->SetInteractable(true);
  // Fills in the timer at once instead of leaving the old text until the next frame.
  EachFrame();

  // Not a mistake: the names of these two keys are swapped.
  Localize::Show(lifes_message, isUnlimited ? unlimitedDescriptionKey
                                : lives < 1 ? "morelivespopup_text_lifesleft"
                                            : "morelivespopup_text_nolifes");
  // Not raised for unlimited lives, even at 0. As opening the window updates the popup more than
  // once, listeners must cope with repeated calls.
  if (isMissing && lives < 1) OnShowNoLifesPopup();
}

void MoreLivesWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("MoreLivesWindowLogic");
  is.Field("view", &MoreLivesWindowLogic::view, is.FROM_OBJECT);
  is.Method("RefillButton", &MoreLivesWindowLogic::RefillButton);
}

// Updates before the window appears, so it doesn't open with old values. WindowShown updates
// again, in case something changed in the meantime.
void MoreLivesWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  view->UpdateUI();
}

void MoreLivesWindowLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  view->UpdateUI();
}

void MoreLivesWindowLogic::RefillButton() {
  const HealthController* health = LivesOfPlayer();
  // Lives may have filled up since the button was drawn, so this is checked again before anything
  // is bought.
  if (!health || health->IsLifeAtMax()) return Debug::Log("Life is already at max");
  view->BuyCurrentOffer();
}

}  // namespace qv
