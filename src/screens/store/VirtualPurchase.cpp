/*
 * Keeps a copy of what each popup sells, draws it into labels and hands that copy to the payments
 * manager when the player buys. An offer arrives through DynamicConfigure, which stores and draws
 * it; the window logic later reads the stored copy, so nothing can be bought before configuration.
 * When a popup returns to the foreground, its logic has the view redraw with the current balance,
 * and the disc popup also recounts what is missing. Popups derived from PausingWindowLogic stop
 * the game's time while shown and remember whether they did so.
 */
#include "screens/store/VirtualPurchase.h"

#include "core/texts/Localization.h"
#include "core/utils/QuorvaneUtils.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "ui/input/RestingGroup.h"
#include "ui/localisation/Localize.h"

namespace qv {

// ---- One offer ----

void VirtualPurchaseWindowConfigurator::BoosterPack::Describe(ClassDescription& is) {
  is.Field("gameObject", &BoosterPack::gameObject);
  is.Field("iconBoosters", &BoosterPack::iconBoosters);
  is.Field("quantities", &BoosterPack::quantities);
}

void VirtualPurchaseWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("VirtualPurchaseWindowConfigurator");
  is.Field("coinCounter", &VirtualPurchaseWindowConfigurator::coinCounter);
  is.Field("softCoinCounter", &VirtualPurchaseWindowConfigurator::softCoinCounter);
  is.Field("header", &VirtualPurchaseWindowConfigurator::header);
  is.Field("description", &VirtualPurchaseWindowConfigurator::description);
  is.Field("extraText", &VirtualPurchaseWindowConfigurator::extraText);
  is.Field("cost", &VirtualPurchaseWindowConfigurator::cost);
  is.Field("currencySign", &VirtualPurchaseWindowConfigurator::currencySign);
  is.Field("boostersPacks", &VirtualPurchaseWindowConfigurator::boostersPacks);
}

// Only the first offer of the popup is used. A missing parameter or an empty offer list changes
// nothing, so an offer stored earlier stays on display.
void VirtualPurchaseWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* popup = configuration.Find<VirtualStorePopUpInfo>(VIRTUAL_POP_UP_INFO_PARAM_INDEX);
  if (popup && !popup->itemsInfo.empty()) ConfigureUI(&popup->itemsInfo.front());
}

// Works in two modes. With an offer, it stores a copy, rests the clicks and draws the offer; with
// null, it redraws the stored copy, which picks up a new balance without blocking clicks again.
void VirtualPurchaseWindowConfigurator::ConfigureUI(const VirtualStorePopUpItemInfo* offer) {
  if (offer) currentVirtualStoreInfo = *offer;
  // The price may have changed because a sale has ended, so ignore clicks for a moment.
  if (auto* group = Object().FindInTree<RestingGroup>(); offer && group) group->Rest();
  // Reached when a refresh is requested before the first offer has arrived. The optional must not
  // be dereferenced then.
  if (!currentVirtualStoreInfo) return LogError("ERROR. CURRENT VIRTUAL STORE NOT INITIALIZED");
  const VirtualStorePopUpItemInfo& shown = *currentVirtualStoreInfo;

  // Without a payments manager, only the balances are left out; the offer itself is still drawn.
  if (const PaymentsManager* payments = PaymentsManager::Current()) {
    const VirtualPaymentsManager& purse = *payments->virtualPaymentsManager;
    PutText(coinCounter, Localization::GetNumberFormatted(purse.GetHardCoinsBalance()));
    PutText(softCoinCounter, Localization::GetNumberFormatted(purse.GetSoftCoinsBalance()));
  }
  PutText(description, shown.descrition);
  if (!shown.extraText.empty()) PutText(header, shown.extraText.front());
  // A refresh has the same texts, so only a new offer writes these labels. The smaller of the two
  // sizes bounds the loop, so neither list is read past its end.
  for (std::size_t i = 0; offer && i < std::min(extraText.size(), shown.extraText.size()); ++i)
    PutText(extraText[i], shown.extraText[i]);
  PutText(cost, ToText(shown.coinCost));
  if (currencySign) currencySign->Show(shown.currencyType);
  ShowPacks(shown.items);
}

// Picks the layout by the number of items: with 3 items, only the layout at index 2 is visible,
// because 2 + 1 == 3. With no items, or more items than layouts, no index matches and all layouts
// are hidden.
void VirtualPurchaseWindowConfigurator::ShowPacks(const std::vector<VirtualPopUpSubItemInfo>& items) {
  for (std::size_t i = 0; i < boostersPacks.size(); ++i)
    SetVisible(boostersPacks[i].gameObject, i + 1 == items.size());
  // Must come before the lookup below: with no items, size() - 1 would wrap around to a huge
  // index.
  if (items.empty() || items.size() > boostersPacks.size()) return;
  const BoosterPack& pack = boostersPacks[items.size() - 1];
  for (std::size_t i = 0; i < items.size(); ++i) {
    // A layout may have fewer pictures or labels than items; the surplus items are skipped.
    if (i < pack.iconBoosters.size()) PutPicture(pack.iconBoosters[i], items[i].image);
    if (i < pack.quantities.size()) PutText(pack.quantities[i], ToText(items[i].amount));
  }
}

void VirtualPurchaseWindowConfigurator::BuyCurrentOffer() const {
  PaymentsManager* payments = PaymentsManager::Current();
  if (payments && currentVirtualStoreInfo) payments->PurchaseVirtualProduct(*currentVirtualStoreInfo);
}

void BuyBoosterWindowConfigurator::Describe(ClassDescription& is) {
  is.Extends<VirtualPurchaseWindowConfigurator>();
  is.Named("BuyBoosterWindowConfigurator");
}

// Slot 0 may hold either of two types, so a single offer is looked up first, and the base class
// then tries the list.
void BuyBoosterWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  if (const auto* offer = configuration.Find<VirtualStorePopUpItemInfo>(0))
    ConfigureUI(offer);
  else
    VirtualPurchaseWindowConfigurator::DynamicConfigure(configuration);
  // If neither lookup succeeds, an offer from an earlier call is kept, so this error only appears
  // when none has ever been stored.
  if (!CurrentVirtualStoreInfo()) LogError("ERROR. CURRENT VIRTUAL STORE NO INICIALIZADO");
}

void ChargeBrivoPowerUpPopUpViewConfigurator::Describe(ClassDescription& is) {
  is.Extends<VirtualPurchaseWindowConfigurator>();
  is.Named("ChargeBrivoPowerUpPopUpViewConfigurator");
  is.Field("fillButton", &ChargeBrivoPowerUpPopUpViewConfigurator::fillButton);
}

// The event carries the id of the purchased product, which need not be the one on show, so the ids
// are compared before the button is disabled.
void ChargeBrivoPowerUpPopUpViewConfigurator::WhenStarted() {
  PaymentsManager::OnVirtualProductPurchased.Subscribe(this, [this](const std::string& id, int) {
    const VirtualStorePopUpItemInfo* offer = CurrentVirtualStoreInfo();
    if (fillButton && offer && offer->virtualPaymentId == id) fillButton->SetInteractable(false);
  });
}

void PausingWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  // Don't pause the game if it is already paused. The code that paused it also resumes it.
  hasStoppedTime = GetWorld().clock.timeScale != 0;
  if (hasStoppedTime) QuorvaneUtils::Instance()->SaveAndStopTime();
}

void PausingWindowLogic::WindowPreHide(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreHide(window, forward);
  ResumeGame();
}

// Runs both on hiding and on destruction. std::exchange clears the flag on the first call, so time
// is resumed once per stop, and a popup that found the game already paused resumes nothing. The
// instance check covers destruction after QuorvaneUtils is gone.
void PausingWindowLogic::ResumeGame() {
  if (std::exchange(hasStoppedTime, false) && QuorvaneUtils::IsInstanceValid())
    QuorvaneUtils::Instance()->ResumeTime();
}

void BuyBoosterWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("BuyBoosterWindowLogic");
  is.Field("view", &BuyBoosterWindowLogic::view, is.FROM_OBJECT);
  is.Method("BuyButton", &BuyBoosterWindowLogic::BuyButton);
}

// Null asks for a redraw of the stored offer. The check avoids the error that ConfigureUI logs
// when there is none.
void BuyBoosterWindowLogic::WindowOnForeground(Window&) {
  if (view->CurrentVirtualStoreInfo()) view->ConfigureUI(nullptr);
}

// ---- Missing discs ----

void BuySoftCoinViewConfigurator::Describe(ClassDescription& is) {
  is.Named("BuySoftCoinViewConfigurator");
  is.Field("dialogText", &BuySoftCoinViewConfigurator::dialogText);
  is.Field("templateText", &BuySoftCoinViewConfigurator::templateText);
  is.Field("amount", &BuySoftCoinViewConfigurator::amount);
  is.Field("cost", &BuySoftCoinViewConfigurator::cost);
  is.Field("softCoinCounter", &BuySoftCoinViewConfigurator::softCoinCounter);
}

void BuySoftCoinViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* info = configuration.Find<BuySoftCoinPopupInfo>(0);
  if (!info) return;
  // Copied, because CountLackingDiscs passes a temporary configuration that is gone after the
  // call.
  popupInfo = *info;
  // Ignore clicks for a moment. Otherwise, the second click of a double click could pay a price that only
  // appeared with the first.
  if (auto* group = Object().FindInTree<RestingGroup>()) group->Rest();
  Localize::Show(dialogText, templateText, info->softCoinAmount, info->hardCoinCost);
  PutText(amount, "+" + Localization::GetNumberFormatted(info->softCoinAmount));
  PutText(cost, ToText(info->hardCoinCost));
  if (!PaymentsManager::Current()) return;
  const int balance = VirtualPaymentsManager::Current().GetSoftCoinsBalance();
  PutText(softCoinCounter, Localization::GetNumberFormatted(balance));
  // Remembers the total the player needs instead of the gap, so that the gap can be recounted
  // later. With 30 discs and 20 missing, the total is 50; if the player then gets 15 elsewhere,
  // CountLackingDiscs finds 50 - 45 = 5.
  discsWanted = balance + info->softCoinAmount;
}

// Returns true without a popup info or a payments manager, so that the callers leave the popup
// open when nothing can be counted.
bool BuySoftCoinViewConfigurator::CountLackingDiscs() {
  if (!popupInfo || !PaymentsManager::Current()) return true;
  const VirtualPaymentsManager& purse = VirtualPaymentsManager::Current();
  const int lacking = discsWanted - purse.GetSoftCoinsBalance();
  // The price stays empty if nothing is missing or the conversion yields none; both cases return
  // false, and the callers close the popup.
  const std::optional<int> price = lacking > 0 ? purse.ConvertSoftCoinToHardCoin(lacking) : std::nullopt;
  // Reconfiguring keeps the total: with 45 discs and 5 missing, DynamicConfigure computes 50
  // again.
  if (price) DynamicConfigure(WindowViewConfiguration::With(BuySoftCoinPopupInfo{lacking, *price}));
  return price.has_value();
}

void BuySoftCoinWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("BuySoftCoinWindowLogic");
  is.Field("view", &BuySoftCoinWindowLogic::view, is.FROM_OBJECT);
  is.Method("PurchaseSoftCoins", &BuySoftCoinWindowLogic::PurchaseSoftCoins);
}

// Updates the price or closes the popup, because the player may have bought discs in a shop that was opened
// on top of this popup.
void BuySoftCoinWindowLogic::WindowOnForeground(Window&) {
  if (!view->CountLackingDiscs()) ExitButton();
}

// If the price has changed in the meantime, shows the new price instead of buying.
void BuySoftCoinWindowLogic::PurchaseSoftCoins() {
  PaymentsManager* payments = PaymentsManager::Current();
  if (!payments || !view->CurrentPopUpInfo()) return;
  const auto [discs, price] = *view->CurrentPopUpInfo();
  // An empty conversion result never equals the price, so it is handled like a changed price.
  if (VirtualPaymentsManager::Current().ConvertSoftCoinToHardCoin(discs) == price)
    payments->PurchaseSoftCoin(discs);
  else if (!view->CountLackingDiscs())
    ExitButton();
}

}  // namespace qv
