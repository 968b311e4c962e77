/*
 * Holds what the stores share: access to the services, the conversion of products, and the
 * delivery of receipts. Deliver raises OnTransactionFinished while a save transaction is open, and
 * the listeners add the goods. They must do so before they return, or the order could be saved
 * without its items.
 */
#include "economy/app_stores/IAppStoreManager.h"

#include "app/PlayerSave.h"
#include "core/log/Debug.h"
#include "core/log/DebugController.h"
#include "economy/payments/PaymentsManager.h"
#include "platform/describe/Describe.h"
#include "platform/system/Device.h"

namespace qv {

void ProductInfo::Describe(ClassDescription& is) {
  is.Field("productId", &ProductInfo::productId);
  is.Field("title", &ProductInfo::title);
  is.Field("price", &ProductInfo::price);
  is.Field("description", &ProductInfo::description);
  is.Field("currencyCode", &ProductInfo::currencyCode);
  is.Field("formattedPrice", &ProductInfo::formattedPrice);
  is.Field("countryCode", &ProductInfo::countryCode);
}

Billing& IAppStoreManager::Service() const { return GetWorld().Get<Billing>(); }

std::string IAppStoreManager::OwnPayload() const { return GetWorld().Get<Device>().Id(); }

// Falls back to the plain price if there is no formatted one: price "0.99" with an empty
// formattedPrice yields "0.99" for both.
std::vector<ProductInfo> IAppStoreManager::InfoOfProducts(const std::vector<Billing::Product>& products) {
  std::vector<ProductInfo> infos;
  for (const Billing::Product& product : products)
    infos.push_back({product.id, product.title, product.price, product.description, product.currencyCode,
                     product.formattedPrice.empty() ? product.price : product.formattedPrice,
                     product.countryCode});
  return infos;
}

void IAppStoreManager::Deliver(const Billing::Receipt& receipt) {
  QVMemoryCard& card = PlayerSave::Card();
  // Orders that were already granted skip the check of the contents, so their receipts can still
  // be consumed after the product has become unknown.
  if (!card.store.IsOrderGranted(receipt.orderId) && !PaymentsManager::HasGoodsOf(receipt.productId))
    return Debug::LogWarning("[PaymentsManager] Receipt kept open, unknown contents of " + receipt.productId);
  int writes = 0;
  Owner listener;
  // The lambda refers to a local counter, so the subscription belongs to a local owner and not to
  // the store.
  card.OnSaved.Subscribe(&listener, [&] { ++writes; });
  {
    const Hold transaction = PlayerSave::BeginTransaction(this);
    if (!card.store.IsOrderGranted(receipt.orderId)) {
      // Mark the order before raising the event, so that a nested call for the same order doesn't
      // grant it again.
      card.store.SaveOrderGranted(receipt.orderId);
      OnTransactionFinished(receipt.productId, true, "");
    }
    // Force the save: the store may respond during the splash screen, when saving is normally disabled.
    QVManager::Instance()->SaveGame(true);
  }
  // Save a second time: if the newest save file is damaged, the game loads the previous one, which must
  // contain the items as well.
  QVManager::Instance()->SaveGame(true);
  // If only one of the two saves succeeds, writes is 1 and the receipt stays open. The next
  // attempt finds the order granted and only repeats the saves.
  if (writes >= 2) Service().Consume(receipt.orderId);
}

void IAppStoreManager::DeliverOwned() {
  Service().QueryInventory(this, [this](const auto& owned) {
    if (!owned) return;
    for (const Billing::Receipt& receipt : *owned) Deliver(receipt);
  });
}

void TracePayments(const std::string& line) {
  if (DebugController::IsOn("LogPayments"))
    Debug::Log("<color=yellow>[PaymentsManager] " + line + " </color>");
}

}  // namespace qv
