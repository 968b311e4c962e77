/*
 * Turns store visits, purchases and currency gains into economy reports. Spending goes through
 * SendSpent, gifts through SendGift, and currency bought in the app store through
 * SendCurrencyPurchased. All three take the common part of their reports from MoveOf, which reads
 * the player's state at the moment of sending. The currency name links the steps: it appears in
 * the reports and also selects the balance.
 */
#include "analytics/hub/LevelReporter.h"
#include "analytics/hub/Reporters.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "engine/flow/Match3Manager.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

// Each type other than HARD_CURRENCY gets the name of the soft currency.
const char* CurrencyName(VirtualPaymentCurrencyType type) {
  return type == VirtualPaymentCurrencyType::HARD_CURRENCY ? EconomyReporter::VIRTUAL_HARD_CURRENCY_NAME
                                                           : EconomyReporter::VIRTUAL_SOFT_CURRENCY_NAME;
}

}  // namespace

void EconomyReporter::Describe(ClassDescription& is) {
  is.Extends<Reporter>();
  is.Named("EconomyReporter");
}

void EconomyReporter::WhenCreated() {
  // This event belongs to an instance found among the parents. If there is none, store visits are
  // not reported, but the subscriptions below still work.
  if (auto* popups = Object().FindInParents<PaymentsPopUpsManager>())
    ReportOn(popups->OnStoreOpened, &EconomyReporter::SendVisitStore);
  ReportOn(PaymentsManager::OnVirtualProductPurchased, &EconomyReporter::HandleOnVirtualProductPurchased);
  ReportOn(PaymentsManager::OnPurchasedSoftGate, &EconomyReporter::HandleOnPurchasedSoftGate);
  ReportOn(PaymentsManager::OnVirtualItemAdded, &EconomyReporter::HandleOnVirtualItemAdded);
  ReportOn(VirtualPaymentsManager::OnGiftSoftCoins,
           [this](int amount) { SendGift(VIRTUAL_SOFT_CURRENCY_NAME, amount); });
  ReportOn(VirtualPaymentsManager::OnGiftHardCoins,
           [this](int amount) { SendGift(VIRTUAL_HARD_CURRENCY_NAME, amount); });
}

void EconomyReporter::SendVisitStore() {
  // The last entry is not a scene, but holds the objects that persist across scenes. The newest scene is
  // therefore the second to last entry.
  const std::vector<Scene*> scenes = GetWorld().LoadedScenes();
  // With three entries, index 1 is taken. With fewer than two, the name stays empty, because
  // size() - 2 would wrap around.
  const std::string newest = scenes.size() > 1 ? scenes[scenes.size() - 2]->name : "";
  hub->Send(Reports::GameAction_Store_Visited{player->GetPlayerId(), newest, player->GetMapId(),
                                              player->GetMaxLevel()});
}

void EconomyReporter::HandleOnVirtualProductPurchased(Name virtualPaymentId, int cost) {
  const VirtualPaymentConfig* product = PaymentsManager::Current()->GetVirtualProductConfig(virtualPaymentId);
  // An unknown product is still reported as spent, with an empty currency name and category, so
  // that the cost is not lost.
  SendSpent(virtualPaymentId, product ? CurrencyName(product->currencyType) : "",
            product ? product->category : "", cost);
}

void EconomyReporter::HandleOnPurchasedSoftGate(VirtualPaymentCurrencyType currencyType, Name chapterName,
                                                int levelNumber, int cost) {
  // A gate's id is put together from its place: chapter "forest" and level 40 give the constant
  // followed by "_forest_40".
  SendSpent(Format("{}_{}_{}", SOFT_GATE_VIRTUAL_PAYMENT_ID, chapterName, levelNumber),
            CurrencyName(currencyType), SOFT_GATE_CATEGORY, cost);
}

void EconomyReporter::HandleOnVirtualItemAdded(VirtualItemIds itemId, int amount) {
  if (itemId == VirtualItemIds::SOFT_COIN) SendCurrencyPurchased(VIRTUAL_SOFT_CURRENCY_NAME, amount);
  if (itemId == VirtualItemIds::HARD_COIN) SendCurrencyPurchased(VIRTUAL_HARD_CURRENCY_NAME, amount);
  // Extra moves are reported as a power-up, not as currency. This needs a LevelReporter on the
  // same object. Items other than these three are not reported here.
  if (itemId == VirtualItemIds::MOVES) Object().Find<LevelReporter>()->SendPowerUpUsed("moves");
}

void EconomyReporter::SendSpent(Name virtualPaymentId, Name currencyName, Name itemCategory, int cost) {
  // Without an id there is no purchase to name, so only the spent currency is reported.
  if (!virtualPaymentId.empty())
    hub->Send(Reports::VirtualEconomy_UserPurchase{virtualPaymentId, currencyName, cost, 1});
  hub->Send(Reports::VirtualEconomy_CurrencyUsed{MoveOf(currencyName, cost), virtualPaymentId, itemCategory,
                                                 DURABILITY_CONSUM});
}

void EconomyReporter::SendGift(Name currencyName, int amount) {
  // A gift produces two reports with the same amount: a short one, and one with the player's full
  // context.
  hub->Send(Reports::VirtualEconomy_CurrencyGiven{currencyName, static_cast<double>(amount)});
  hub->Send(Reports::VirtualEconomy_CurrencyEarned{MoveOf(currencyName, amount)});
}

void EconomyReporter::SendCurrencyPurchased(Name currencyName, int amount) {
  const PaymentsManager* payments = PaymentsManager::Current();
  // The coins are attributed to the last successful app store payment. If no product is found for
  // it, nothing is sent. A free product counts as a gift, since it has no price to report.
  const ProductInfo* product =
      payments ? payments->GetProductInfo(payments->LastSuccessAppStorePaymentId()) : nullptr;
  if (!product) return;
  if (product->isFree) return SendGift(currencyName, amount);
  hub->Send(Reports::VirtualEconomy_CurrencyPurchase{MoveOf(currencyName, amount), product->productId,
                                                     product->price, product->currencyCode,
                                                     APP_STORE_ID_GOOGLE, DURABILITY_CONSUM});
}

// The amount has no sign for the direction: a cost of 50 and a gift of 50 both give 50, and the
// type of report tells them apart. The designated initialisers must follow the order in which the
// struct declares its fields.
Reports::CurrencyMove EconomyReporter::MoveOf(Name currencyName, int amount) const {
  return {.playerID = player->GetPlayerId(),
          .currencyName = currencyName,
          .level = player->GetLastLevel(),
          .location = player->lastScreenName,
          .amount = amount,
          .coinsBalance = static_cast<float>(GetCoinsByCurrencyName(currencyName)),
          .purchaseLocationContext = GetCurrentSceneContextType(),
          .mapId = player->GetMapId(),
          .levelTier = player->GetLastLevelTier()};
}

int EconomyReporter::GetCoinsByCurrencyName(Name currencyName) const {
  const auto& purse = player->GetMemoryCard().currency;
  // A name that is neither of the two currencies gives a balance of 0.
  if (currencyName == VIRTUAL_HARD_CURRENCY_NAME) return purse.GetHardCoins();
  return currencyName == VIRTUAL_SOFT_CURRENCY_NAME ? purse.GetSoftCoins() : 0;
}

std::string EconomyReporter::GetCurrentSceneContextType() const {
  // The map is checked first, so "map" wins even if a match instance is valid too. The scene's
  // name is used only if neither exists.
  if (MapController::Current()) return "map";
  return Match3Manager::IsInstanceValid() ? "level" : GetWorld().ActiveScene().name;
}

}  // namespace qv
