// The part of PaymentsManager that sells items for gems and discs.

#include "app/PlayerSave.h"
#include "core/LevelHolds.h"
#include "core/collections/Saturated.h"
#include "core/log/Debug.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "economy/store/VirtualPaymentsManager.h"

namespace qv {

// Returns null both for an unknown id and for a config without items, so that nobody pays for an
// empty package. StartVirtualPurchase turns the null into the error popup.
const VirtualPaymentConfig* PaymentsManager::GetVirtualProductConfig(Name virtualPaymentId) const {
  const VirtualPaymentConfig* config = CurrentOffers().GetVirtualPaymentConfig(virtualPaymentId);
  if (config && !config->virtualPayments.empty()) return config;
  Debug::LogWarning(virtualPaymentId.empty() ? "[PaymentsManager] Wrong purchasing virtual store request"
                                             : "[PaymentsManager] Empty virtual payment config");
  return nullptr;
}

void PaymentsManager::PurchaseVirtualProduct(Name virtualPaymentId, bool showDialogOkAfterBuy) {
  StartVirtualPurchase(GetVirtualProductConfig(virtualPaymentId), std::nullopt, showDialogOkAfterBuy);
}

void PaymentsManager::PurchaseVirtualProduct(Name virtualPaymentId, int cost, bool showDialogOkAfterBuy) {
  StartVirtualPurchase(GetVirtualProductConfig(virtualPaymentId), cost, showDialogOkAfterBuy);
}

// Builds the offer again from the current config and compares it with the one on display. Only if
// they match is the player charged, and then at the displayed coinCost.
void PaymentsManager::PurchaseVirtualProduct(const VirtualStorePopUpItemInfo& inView) {
  const VirtualPaymentConfig* config = CurrentOffers().GetVirtualPaymentConfig(inView.virtualPaymentId);
  const bool isStillOffered = config && MakeVirtualOffer(*config).IsSameDeal(inView);
  // Only popups opened by VirtualStoreRoutine can refresh outdated offers. For other windows, pass null to
  // show an error.
  if (isStillOffered || virtualPopUpsRunning.empty())
    StartVirtualPurchase(isStillOffered ? config : nullptr, inView.coinCost, false);
  else
    ++offersRevision;
}

void PaymentsManager::StartVirtualPurchase(const VirtualPaymentConfig* config, std::optional<int> givenCost,
                                           bool showDialogOkAfterBuy) {
  // Ignores the request without a message while another purchase is running, which includes the
  // time its confirmation popup is open.
  if (purchasingVirtual) return;
  if (!config) return void(paymentsPopUpsManager->ShowStoreErrorPopUp());
  // A cost given by the caller takes precedence. The package cost from the config is only the
  // fallback.
  const int cost = givenCost.value_or(GetVirtualPaymentPackageCost(*config));
  Start(VirtualPurchaseRoutine(*config, cost, showDialogOkAfterBuy));
}

// Takes a copy of the config, because listeners to the purchase may end the sale that owns the original.
Routine PaymentsManager::VirtualPurchaseRoutine(VirtualPaymentConfig config, int cost,
                                                bool showDialogOkAfterBuy) {
  purchasingVirtual = true;
  // The lambda runs only once the cost has been taken, and inside the transaction that
  // PurchaseVirtualProductByCurrency holds.
  const bool isPaid = PurchaseVirtualProductByCurrency(config.currencyType, cost, [&] {
    lastSuccessAppStorePaymentId.clear();  // or analytics would attribute the discs to the last payment
    PurchaseVirtualProductsList(config.virtualPayments);
    OnVirtualProductPurchased(config.virtualPaymentId, cost);
  });
  if (isPaid) paymentsPopUpsManager->CloseVirtualStorePopUp();
  if (isPaid && showDialogOkAfterBuy) {
    // The hold lasts until the end of this block, so tile input stays blocked until the popup has
    // closed.
    const Hold noSwaps(LevelHolds::tileInput, this);
    co_await paymentsPopUpsManager->ShowVirtualPurchaseOkPopUp(config.itemName);
  }
  purchasingVirtual = false;
}

// Takes the payment and then calls grant, once and only if the payment succeeded. A return value
// of false means that nothing was taken: the currency isn't one of the two handled here, the cost
// is negative, or the balance is too low. In the last case the player is offered a way to get
// more.
bool PaymentsManager::PurchaseVirtualProductByCurrency(Currency currencyType, int cost,
                                                       const std::function<void()>& grant) {
  const bool isSoft = currencyType == Currency::SOFT_CURRENCY;
  if (!isSoft && currencyType != Currency::HARD_CURRENCY) return false;
  // A negative cost stands for an unknown price, such as the -1 from PurchaseSoftCoin. A cost of 0
  // passes this check and goes through the normal payment.
  if (cost < 0) {
    Debug::LogWarning("[PaymentsManager] Wrong configuration");
    paymentsPopUpsManager->ShowStoreErrorPopUp();
    return false;
  }

  // Must be held before the currency is consumed. Otherwise the payment would fall outside the
  // transaction that contains the granted items.
  const Hold transaction = PlayerSave::BeginTransaction(this);
  if (isSoft ? virtualPaymentsManager->ConsumeSoftCoin(cost)
             : virtualPaymentsManager->ConsumeHardCoin(cost)) {
    grant();
    return true;
  }
  if (isSoft)
    ShowSoftCoinStorePopUp(cost);
  else
    ShowMainStorePopUp();
  return false;
}

void PaymentsManager::ShowSoftCoinStorePopUp(int cost) {
  // Offers only the shortfall: with a cost of 900 and a balance of 650, the popup sells 250. The
  // 0LL makes the subtraction 64-bit, so it can't overflow an int.
  const int missing = Saturated(0LL + cost - virtualPaymentsManager->GetSoftCoinsBalance());
  if (const std::optional<int> price = virtualPaymentsManager->ConvertSoftCoinToHardCoin(missing))
    paymentsPopUpsManager->ShowBuySoftCoinPopUp({missing, *price});
  else
    paymentsPopUpsManager->ShowStoreErrorPopUp();
}

bool PaymentsManager::PurchaseSoftCoin(int amount) {
  if (amount < 1) return false;
  // If there is no price for this amount, the -1 makes the purchase below show the store error
  // instead of selling.
  const int price = virtualPaymentsManager->ConvertSoftCoinToHardCoin(amount).value_or(-1);
  return PurchaseVirtualProductByCurrency(Currency::HARD_CURRENCY, price, [&] {
    virtualPaymentsManager->AddVirtualProduct(VirtualItemIds::SOFT_COIN, amount);
    // Close the popup only after granting, so that the one underneath reads the new balance.
    paymentsPopUpsManager->CloseCurrentPopUp();
  });
}

// ---- Gates ----

int PaymentsManager::GetSoftGateCost(Name chapterName, int levelNumber) const {
  // Keeps the cost at 0 or above, because PurchaseVirtualProductByCurrency rejects negative costs
  // as a wrong configuration.
  return std::max(0, virtualPaymentsManager->GetSoftGateCost(chapterName, levelNumber));
}

bool PaymentsManager::PurchaseSoftGate(Currency currencyType, Name chapterName, int levelNumber) {
  return PurchaseSoftGate(currencyType, GetSoftGateCost(chapterName, levelNumber), chapterName, levelNumber);
}

// Charges the cost that the caller passes, without looking it up again. The event is raised after
// the gate has been added, so listeners already find it there.
bool PaymentsManager::PurchaseSoftGate(Currency currencyType, int cost, Name chapterName, int levelNumber) {
  return PurchaseVirtualProductByCurrency(currencyType, cost, [&] {
    virtualPaymentsManager->AddSoftGate(chapterName, levelNumber);
    OnPurchasedSoftGate(currencyType, chapterName, levelNumber, cost);
  });
}

// ---- Gifts ----

void PaymentsManager::GiftSoftCoins(int amount) { virtualPaymentsManager->GiftSoftCoins(amount); }
void PaymentsManager::GiftHardCoins(int amount) { virtualPaymentsManager->GiftHardCoins(amount); }

void PaymentsManager::GiftPowerUp(Name powerUpName, int amount) {
  virtualPaymentsManager->GiftPowerUp(powerUpName, amount);
}

// Adds the moves directly, so no currency is consumed here and PurchaseVirtualProductsList doesn't
// raise its event for them.
void PaymentsManager::AddMoreMoves() {
  constexpr int MOVES_OF_A_CONSUMABLE = 5;
  virtualPaymentsManager->AddVirtualProduct(VirtualItemIds::MOVES, MOVES_OF_A_CONSUMABLE);
}

}  // namespace qv
