/*
 * Turns the store's configuration into the offers that its windows display. CurrentOffers selects
 * the configuration of the active sale or the regular one. For real-money products,
 * IsPaymentActive decides whether the player may see the product, and MakeAppStoreOffer then
 * combines its configuration with the app store's price. For virtual purchases, MakeVirtualOffer
 * adds up the cost and fills in the texts and pictures. The functions read shared state, such as
 * the player's save and the active configuration, and IsPaymentActive also writes to the save.
 */
#include "economy/payments/StoreOffers.h"

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "core/collections/ListExtensions.h"
#include "core/collections/Saturated.h"
#include "core/texts/Localization.h"
#include "core/texts/TimeTexts.h"
#include "data/config/DataConf.h"
#include "economy/app_stores/IAppStoreManager.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/content/Resources.h"

namespace qv {

namespace {

constexpr const char* ITEM_NAME_DEFAULT = "store_this_item";

// Fills in the fields that single items and bundles share. The result isn't const yet, so
// MakeAppStoreOffer can add the rest before it hands the offer out as a pointer to const. isFree
// isn't set here and stays false unless the caller changes it.
template <class Offer>
std::shared_ptr<Offer> OfferOf(const AppStorePaymentConfig& config, const ProductInfo& product,
                               const ShopAtlasLoader& pictures) {
  auto offer = std::make_shared<Offer>();
  offer->paymentId = config.appStorePaymentId;
  offer->goods = config.virtualPayments;
  offer->descrition = config.GetDescription();
  offer->image = GetShopPicture(pictures, config.imageAtlasKey);
  offer->formatedPrice =
      product.isFree ? Localization::Get("pre_registration_bundle_claim_button") : product.formattedPrice;
  offer->bestOffer = config.bestOffer;
  offer->mostPopular = config.mostPopular;
  offer->offerText = config.GetOfferText();
  offer->promotionOffer = config.promotionOffer;
  offer->promotionOfferText = config.promotionOfferText;
  offer->promotionOfferSubText = config.promotionOfferSubText;
  return offer;
}

}  // namespace

const StoreDeviceConfig& CurrentOffers() {
  PromotionsController& promotions = *QVManager::Instance()->promotionsController;
  // May replace or discard the stored sale offers, which is why a reference from an earlier call
  // can't be kept.
  promotions.CheckPromotions();
  return promotions.Offers();
}

// ---- Offers for real money ----

bool IsPaymentActive(const AppStorePaymentConfig& config) {
  QVMemoryCard& card = PlayerSave::Card();
  const auto& [chapter, level] = config.minSceneAndLevel;
  if (config.appStorePaymentId.empty()) return false;
  // A product without a chapter has no level requirement. One that was unlocked earlier stays
  // active without another look at the player's progress.
  if (chapter.empty() || card.store.IsProductIdActive(config.appStorePaymentId)) return true;

  // If the farthest finished level is 9, nextLevel is 11: a product that requires level 11 is
  // unlocked now, and one that requires level 12 isn't.
  const int nextLevel = card.progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 2;
  // Only the player's current map can unlock a product, however far the player got in the required
  // chapter.
  if (card.user.GetCurrentMap() != chapter || level > nextLevel) return false;
  // Recorded at once, so that the product stays active after the player has moved on to another
  // map.
  card.store.SaveProductIdActive(config.appStorePaymentId);
  PlayerSave::Save();
  return true;
}

AppStoreOffer MakeAppStoreOffer(const AppStorePaymentConfig& config, const ProductInfo& product,
                                const ShopAtlasLoader& pictures) {
  if (config.virtualPayments.size() == 1) {
    // Single items are never free: only purchases of bundles are recorded, so the player could claim a free
    // single item again and again.
    const auto single = OfferOf<SingleAppStorePopUpItemInfo>(config, product, pictures);
    // Replaces the claim text that OfferOf sets for a free product with the app store's price.
    single->formatedPrice = product.formattedPrice;
    single->amount = config.virtualPayments.front().amount;
    return single;
  }
  if (config.virtualPayments.empty() ||
      PlayerSave::Card().store.IsBundleIdPurchased(config.appStorePaymentId))
    return nullptr;

  const auto bundle = OfferOf<BundleAppStorePopUpItemInfo>(config, product, pictures);
  bundle->isFree = product.isFree;
  for (const VirtualPaymentItemConfig& item : config.virtualPayments) {
    // The amount of this item is a number of minutes, so 120 is displayed as a period of 120
    // minutes. Other items get an empty text, and their plain amount is shown.
    const bool isTime = item.virtualItemId == VirtualItemIds::INFINITE_LIFES;
    bundle->subItems.push_back({GetShopPicture(pictures, item.imageAtlasKey), item.amount,
                                isTime ? GetPeriodStringFromMinutes(item.amount) : ""});
  }
  return bundle;
}

// ---- Offers for gems and discs ----

int GetVirtualItemAmount(const VirtualPaymentConfig& config, const VirtualPaymentItemConfig& item) {
  using enum VirtualPaymentCostType;
  const bool countsWhatIsLeft = config.packageCostType == SUM_LEFT_UNITARY_COSTS ||
                                config.packageCostType == SUM_LEFT_VARIABLE_UNITARY_COST;
  // For the two types that count what is left, the configured amount is ignored. If it is 5 but 3
  // units are left, 3 are charged.
  return countsWhatIsLeft ? VirtualPaymentsManager::Current().GetLeftAmount(item.virtualItemId) : item.amount;
}

int GetVirtualPaymentPackageCost(const VirtualPaymentConfig& config) {
  // A package has a fixed price, whatever it contains. The other types add up unit cost times
  // amount: 4 units at 3 and 2 units at 5 cost 12 + 10 = 22.
  if (config.packageCostType == VirtualPaymentCostType::PACKAGE) return config.packageCost;
  int sum = 0;
  for (const VirtualPaymentItemConfig& item : config.virtualPayments) {
    const long long each = config.packageCostType == VirtualPaymentCostType::SUM_LEFT_VARIABLE_UNITARY_COST
                               ? VirtualPaymentsManager::Current().GetVariableCost(item.virtualItemId)
                               : DataConf::active.store.DeviceConfig().GetUnitaryCost(item.virtualItemId);
    const int amount = GetVirtualItemAmount(config, item);
    // Items with a cost or amount of zero or less are skipped, so they can't lower the price. The
    // sum is computed as long long, because a product such as 2,000,000 * 2,000 doesn't fit into
    // an int.
    if (each > 0 && amount > 0) sum = Saturated(sum + each * amount);
  }
  return sum;
}

VirtualStorePopUpItemInfo MakeVirtualOffer(const VirtualPaymentConfig& config) {
  VirtualStorePopUpItemInfo offer;
  offer.virtualPaymentId = config.virtualPaymentId;
  offer.coinCost = GetVirtualPaymentPackageCost(config);
  offer.currencyType = config.currencyType;
  const std::string itemName =
      Localization::Get(config.itemName.empty() ? ITEM_NAME_DEFAULT : config.itemName);
  // The description receives the item's name as its first value and the cost as its second.
  offer.descrition = FormatWith(config.GetDescription(), {itemName, ToText(offer.coinCost)});
  offer.extraText = config.GetExtraText();
  offer.bestOffer = config.bestOffer;
  offer.mostPopular = config.mostPopular;
  offer.offerText = config.GetOfferText();
  const VirtualPaymentsManager& counter = VirtualPaymentsManager::Current();
  for (const VirtualPaymentItemConfig& item : config.virtualPayments)
    offer.items.push_back(
        {GetItemPicture(counter.GetVirtualItemConfigByVirtualItemId(item.virtualItemId)), item.amount});
  return offer;
}

const Sprite* GetItemPicture(const VirtualItemConfig* item) {
  if (!item) return nullptr;
  // A sprite assigned directly to the item takes precedence over the lookup by name.
  return item->uiSprite ? item->uiSprite : AtlasLoader::Active().GetSpriteFromAtlas(item->uiSpriteName);
}

const Sprite* GetItemPicture(const std::string& name) {
  if (name.empty()) return nullptr;
  if (const Sprite* sprite = AtlasLoader::Active().GetSpriteFromAtlas(name)) return sprite;
  // Reached when the active atlas has no sprite of this name. An item in the database with the
  // same uiSpriteName can still provide a picture through its uiSprite.
  const auto* items = Resources::All().Find<VirtualItemsDatabase>("data/VirtualItemsDatabase");
  return items ? GetItemPicture(FirstWith(items->virtualItemsConfig, &VirtualItemConfig::uiSpriteName, name))
               : nullptr;
}

const Sprite* GetShopPicture(const ShopAtlasLoader& pictures, const std::string& name) {
  const Sprite* own = pictures.GetShopSpriteFromAtlas(name);
  return own ? own : GetItemPicture(name);
}

}  // namespace qv
