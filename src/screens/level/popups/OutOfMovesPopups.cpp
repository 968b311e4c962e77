/*
 * Handles the moment when the moves run out: the player can buy moves, use an owned item, or give
 * up. OfferMovesForSale starts a routine that asks the store for an offer and loses the level if
 * none appears. Both offers share a base class that keeps the gem and life displays current and
 * reports the player's answer through AnswerOutOfMovesOffer. Accepting leads to PlayOn, while
 * giving up leads to a restart or to DoExit, which each offer defines for itself.
 */
#include "screens/level/popups/OutOfMovesPopups.h"

#include <algorithm>

#include "app/PlayerSave.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "economy/payments/PaymentsManager.h"
#include "levelflow/ILevelServices.h"
#include "levelflow/QVGame.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Label.h"
#include "screens/level/goals/RemainingGoals.h"
#include "screens/level/hud/GameUiController.h"
#include "screens/level/popups/LevelExits.h"
#include "screens/store/OfferParts.h"
#include "screens/store/VirtualPurchase.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Waits until either the gem offer announces itself through OnSoftLoseGame or no popup is left,
// and loses the level in the second case. With no store nothing is opened, so the routine also
// ends in LoseLevel.
Routine OfferMovesOrLose() {
  bool isOffered = false;
  // The handler writes to isOffered by reference. Locals are destroyed in reverse order, so
  // listening, which owns the subscription, goes before the variable that the handler uses.
  Owner listening;
  SoftLosePanelWindowLogic::OnSoftLoseGame.Subscribe(&listening, [&] { isOffered = true; });
  if (PaymentsManager* store = PaymentsManager::Current()) store->ShowSoftLoseVirtualStore();

  // If the store can't make the offer, it opens nothing or just an error message. Wait until that has closed.
  const WindowManager& windows = *WindowManager::Instance();
  // Waiting at least one frame gives the store's popup a chance to appear before the windows are
  // checked. A window manager that isn't ready counts as still busy, so a popup in transition
  // isn't mistaken for a missing offer.
  do co_await NextFrame();
  while (!isOffered && (!windows.IsReady() || windows.CurrentPopup()));
  if (isOffered) co_return;
  LoseLevel();
}

}  // namespace

void OfferMovesForSale() {
  // The routine belongs to the level, so it carries on when the popup that asked for the offer
  // closes. Without a QVGame instance, nothing is offered and LoseLevel isn't called either.
  if (QVGame::IsInstanceValid()) QVGame::Instance()->Start(OfferMovesOrLose());
}

// ---- Common to both offers ----

void OutOfMovesWindowLogic::Describe(ClassDescription& is) {
  using Offer = OutOfMovesWindowLogic;
  is.Extends<GamePanelWindowLogic>();
  is.Field("moreMovesButton", &Offer::moreMovesButton);
  is.Field("coinCounter", &Offer::coinCounter);
  is.Field("liveCounter", &Offer::liveCounter);
  is.Field("timeCounter", &Offer::timeCounter);
  is.Field("unlimitedTimeCounter", &Offer::unlimitedTimeCounter);
  is.Field("lifeContainer", &Offer::lifeContainer);
  is.Field("unlimitedLifeContainer", &Offer::unlimitedLifeContainer);
  is.Field("batteryIcon", &Offer::batteryIcon);
  is.Field("buttonLives", &Offer::buttonLives);
  is.Field("buttonInfiniteLives", &Offer::buttonInfiniteLives);
  is.Field("remainGoalUIConfigurator", &Offer::remainGoalUIConfigurator, is.FROM_TREE);
}

void OutOfMovesWindowLogic::WindowPreShow(Window& window, bool forward) {
  ShowBalance();
  ShowLives();
  remainGoalUIConfigurator->InitComponent();
  GamePanelWindowLogic::WindowPreShow(window, forward);
}

// Runs before the popup is shown and again when it returns to the foreground, so a balance that
// changed in the meantime is picked up.
void OutOfMovesWindowLogic::ShowBalance() {
  if (PlayerSave::IsLoaded())
    coinCounter->text =
        Localization::GetNumberFormatted(QVManager::Instance()->currencyController->HardCoins());
}

// Runs every frame, so the countdown keeps moving and a switch between limited and unlimited lives
// shows up while the popup is open.
void OutOfMovesWindowLogic::ShowLives() {
  if (!PlayerSave::IsLoaded()) return;
  HealthController& health = *QVManager::Instance()->healthController;
  bool isUnlimited = false;
  // HealthTimeToString also sets isUnlimited, so it has to run before the containers are switched.
  const std::string time = health.HealthTimeToString(isUnlimited);
  lifeContainer->SetActive(!isUnlimited);
  const bool isFree = health.IsLevelFree();
  SetVisible(batteryIcon, !isFree);
  SetVisible(buttonLives, !isFree);
  SetVisible(buttonInfiniteLives, isUnlimited);
  unlimitedLifeContainer->SetActive(isUnlimited);
  unlimitedTimeCounter->text = time;

  // Include the life spent on this level, because it isn't lost yet.
  const int most = DataConf::active.settings.maxLives, taken = isFree ? 0 : 1;
  // With a maximum of 5, 2 lives left and a level that isn't free, this shows 3 and the countdown.
  // With 4 left it shows 5 and the text for full lives. If all 5 are left, the sum would be 6,
  // which the minimum brings back to 5.
  const int lives = std::min(health.GetLivesLeft() + taken, most);
  liveCounter->text = ToText(lives);
  timeCounter->text = lives == most ? health.FullText() : time;
}

// Disables the button first, so that it can't be pressed again once the offer has been accepted.
// This method doesn't close the popup: the store does that for the gem offer, and the consumable
// offer does it in GetMoreMoves.
void OutOfMovesWindowLogic::PlayOn() {
  moreMovesButton->SetInteractable(false);
  AnswerOutOfMovesOffer(true);
  if (GameUiController* hud = GameUiController::Current()) hud->OfferMovesWhenTheyRunOut();
}

void OutOfMovesWindowLogic::Retry() {
  GamePanelWindowLogic::Retry();
  // The waiting level gets its answer now, while the restart is stored in retryAction for later.
  // The callback passed to RetryLevel leads to the lose popup with the out-of-moves text.
  AnswerOutOfMovesOffer(false);
  retryAction = [] { RetryLevel([] { ShowLosePopup(WindowContext::Lose_OutOfMoves); }); };
  ExitButton();
}

void OutOfMovesWindowLogic::Exit() {
  GamePanelWindowLogic::Exit();
  ExitButton();
}

// ---- Moves for gems ----

void SoftLosePanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<OutOfMovesWindowLogic>();
  is.Named("SoftLosePanelWindowLogic");
  is.Method("GetMoreMoves", &SoftLosePanelWindowLogic::GetMoreMoves);
}

void SoftLosePanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  OutOfMovesWindowLogic::WindowPreShow(window, forward);
  // Purchases of other products raise this event too, so the id is compared with the one that
  // GetMoreMoves stored. Clearing it before PlayOn means that the same purchase can't be answered
  // twice.
  PaymentsManager::OnVirtualProductPurchased.Subscribe(this, [this](const std::string& id, int) {
    if (id != virtualPaymentId) return;
    virtualPaymentId.clear();
    PlayOn();
    OnMoreMoves();
  });
  // Ends the wait in OfferMovesOrLose, which takes this event as proof that the offer is on
  // screen.
  OnSoftLoseGame();
}

void SoftLosePanelWindowLogic::GetMoreMoves() {
  PaymentsManager* store = PaymentsManager::Current();
  if (!store) return;
  const auto* offer = Object().Find<VirtualPurchaseWindowConfigurator>()->CurrentVirtualStoreInfo();
  if (!offer) return LogError("itemInfo == null");
  // Store the id before starting the purchase, because the handler in WindowPreShow ignores an id
  // that it doesn't expect, even if the purchase completes during the call.
  virtualPaymentId = offer->virtualPaymentId;
  store->PurchaseVirtualProduct(*offer);
}

void SoftLosePanelWindowLogic::DoExit() {
  const ILevelServices* services = ILevelServices::Current();
  // With tiles at stake the level isn't lost yet. The confirmation popup either asks for a new
  // offer or calls LoseLevel itself.
  if (services && services->MissionTilesAtStake())
    return WindowManager::Instance()->NavigateTo(WindowId::LoseMissionExpertPopup);
  LoseLevel();
  OnLoseGame();
}

// ---- Moves that the player owns ----

void SoftLoseConsumableWindowLogic::Describe(ClassDescription& is) {
  is.Extends<OutOfMovesWindowLogic>();
  is.Named("SoftLoseConsumableWindowLogic");
  is.Method("GetMoreMoves", &SoftLoseConsumableWindowLogic::GetMoreMoves);
}

void SoftLoseConsumableWindowLogic::WindowPreShow(Window& window, bool forward) {
  OutOfMovesWindowLogic::WindowPreShow(window, forward);
  OnSoftLoseGame();
}

void SoftLoseConsumableWindowLogic::GetMoreMoves() {
  if (PaymentsManager* store = PaymentsManager::Current()) {
    // Remove the item first, because AddMoreMoves saves the game.
    QVManager::Instance()->itemController->RemoveConsumible(ITEM, 1);
    store->AddMoreMoves();
  }
  // No purchase event is awaited here, so this method resumes the level and closes the popup
  // directly.
  PlayOn();
  ExitButton();
}

void SoftLoseConsumableWindowLogic::DoExit() {
  LoseLevel();
  OnLoseGame();
}

void SoftLoseConsumableWindowConfigurator::Describe(ClassDescription& is) {
  using View = SoftLoseConsumableWindowConfigurator;
  is.Named("SoftLoseConsumableWindowConfigurator");
  is.Field("header", &View::header);
  is.Field("description", &View::description);
  is.Field("movesCounterText", &View::movesCounterText);
  is.Field("headerText", &View::headerText);
  is.Field("descriptionText", &View::descriptionText);
}

void SoftLoseConsumableWindowConfigurator::DynamicConfigure(const WindowViewConfiguration&) {
  Localize::Show(header, headerText);
  Localize::Show(description, descriptionText);
  // The counter is optional. Owning 3 of the item shows "x3"; without a loaded save the label
  // keeps its text.
  if (movesCounterText && PlayerSave::IsLoaded())
    movesCounterText->text = Format("x{}", QVManager::Instance()->itemController->GetConsumibleQuantiy(
                                               SoftLoseConsumableWindowLogic::ITEM));
}

}  // namespace qv
