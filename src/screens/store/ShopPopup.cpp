/*
 * Fills the shop window with app store offers, passes a pressed offer to the payments manager and
 * celebrates a purchase. The configurator turns the offers into cards on three shelves and keeps
 * the list, so that the payment identifier sent by a button can be matched to its offer. The
 * window logic counts gems as they are added, lets them fly once the product is reported as
 * purchased, then has the shelves rebuilt. Whenever the cards are rearranged the shelves rest, so
 * that a quick second click doesn't buy another offer.
 */
#include "screens/store/ShopPopup.h"

#include <algorithm>

#include "app/QVManager.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/bundles/BundleAssets.h"
#include "core/collections/ListExtensions.h"
#include "data/config/DataConf.h"
#include "economy/payments/PaymentsManager.h"
#include "map/planet/MapController.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/rewards/OverWindows.h"
#include "screens/store/PromotionViews.h"
#include "ui/input/RestingGroup.h"
#include "ui/layout/WideRect.h"

namespace qv {

namespace {

// A scroll speed in units per second. While the offers scroll faster than this, clicks on them continue to be
// ignored. At a lower speed, they stop before another offer has moved under the pointer.
constexpr float SLOW_GLIDE = 150;

}  // namespace

void StoreWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("StoreWindowConfigurator");
  is.Field("singleTemplate", &StoreWindowConfigurator::singleTemplate);
  is.Field("singleShopItemsContent", &StoreWindowConfigurator::singleShopItemsContent);
  is.Field("bundleTemplate", &StoreWindowConfigurator::bundleTemplate);
  is.Field("firstBundleShopItemsContent", &StoreWindowConfigurator::firstBundleShopItemsContent);
  is.Field("bundleShopItemsContent", &StoreWindowConfigurator::bundleShopItemsContent);
  is.Field("moreBundleButton", &StoreWindowConfigurator::moreBundleButton);
  is.Field("headerTransform", &StoreWindowConfigurator::headerTransform);
  is.Field("panel", &StoreWindowConfigurator::panel);
  is.Field("widthOfMany", &StoreWindowConfigurator::widthOfMany);
  is.Field("widthOfFew", &StoreWindowConfigurator::widthOfFew);
  is.Method("ShowAllBundlesButtons", &StoreWindowConfigurator::ShowAllBundlesButtons);
}

// Offers and header are independent, and either may be missing. The header needs both its name and
// its bundle.
void StoreWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  if (const auto* offers = configuration.Find<AppStoreOffers>(STORE_ITEMS_INFO)) ShowOffers(*offers);
  const auto* headerName = configuration.Find<std::string>(HEADER_NAME);
  const auto* headerBundle = configuration.Find<std::string>(HEADER_BUNDLE);
  if (headerName && headerBundle) LoadHeader(*headerName, *headerBundle);
}

std::array<SceneObject*, 3> StoreWindowConfigurator::Shelves() const {
  return {singleShopItemsContent.Get(), firstBundleShopItemsContent.Get(), bundleShopItemsContent.Get()};
}

// Each shelf must carry a RestingGroup, because the result of Find is used unchecked.
void StoreWindowConfigurator::IgnoreClicksBriefly() {
  for (SceneObject* shelf : Shelves()) shelf->Find<RestingGroup>()->Rest();
}

void StoreWindowConfigurator::EachFrame() {
  const SceneObject& last = *singleShopItemsContent;
  // Adding the parent's position makes a movement count whether the shelf itself or its parent is
  // moved.
  const vec3 place = last.Place().LocalPosition() + last.Parent()->Place().LocalPosition();
  const float way = glm::distance(std::exchange(lastPlace, place), place);
  // At 60 frames per second the limit is 150 / 60 = 2.5 units per frame. Scrolling only prolongs a
  // rest that is still going on and never starts one, so offers stay clickable during ordinary
  // scrolling.
  if (way > SLOW_GLIDE * GetWorld().clock.realFrameTime && last.Find<RestingGroup>()->IsResting())
    IgnoreClicksBriefly();
}

void StoreWindowConfigurator::ShowOffers(const AppStoreOffers& offers) {
  // Has to change together with the cards, since OfferInView looks up pressed offers in this list.
  inView = offers;
  for (SceneObject* shelf : Shelves())
    for (SceneObject* card : shelf->Children()) {
      card->SetActive(false);
      card->Destroy();
    }

  for (const AppStoreOffer& offer : offers) {
    if (const auto* single = dynamic_cast<const SingleAppStorePopUpItemInfo*>(offer.get()))
      GetWorld().Instantiate(*singleTemplate, singleShopItemsContent.Get()).Configure(*single);
    if (const auto* bundle = dynamic_cast<const BundleAppStorePopUpItemInfo*>(offer.get())) {
      // The first bundle gets a second card on a shelf of its own, which is shown until the player
      // asks for all bundles. From empty shelves, bundles A, B and C give A on the first shelf and
      // A, B, C on the other.
      if (firstBundleShopItemsContent->ChildCount() == 0)
        GetWorld().Instantiate(*bundleTemplate, firstBundleShopItemsContent.Get()).Configure(*bundle);
      GetWorld().Instantiate(*bundleTemplate, bundleShopItemsContent.Get()).Configure(*bundle);
    }
  }
  constexpr int SINGLES_IN_A_ROW = 3;
  // One bundle and 3 singles still fit the narrow panel; a second bundle or a fourth single makes
  // it wide.
  const bool isFew =
      bundleShopItemsContent->ChildCount() <= 1 && singleShopItemsContent->ChildCount() <= SINGLES_IN_A_ROW;
  panel->SetSize({isFew ? widthOfFew : widthOfMany, panel->size.y});
  // Must follow the creation of the cards, because it counts them. showsAllBundles isn't reset
  // here, so a shop that was expanded stays so after a reload.
  ArrangeBundles();
}

void StoreWindowConfigurator::ShowAllBundlesButtons() {
  showsAllBundles = true;
  ArrangeBundles();
}

// At most one of the two bundle shelves is visible. With 3 bundles, the first shelf and the button
// are shown, then the full shelf without the button. A single bundle never gets the button, and
// without bundles both shelves are hidden.
void StoreWindowConfigurator::ArrangeBundles() {
  const int bundles = bundleShopItemsContent->ChildCount();
  firstBundleShopItemsContent->SetActive(bundles > 0 && !showsAllBundles);
  bundleShopItemsContent->SetActive(bundles > 0 && showsAllBundles);
  SetVisible(moreBundleButton, bundles > 1 && !showsAllBundles);
  IgnoreClicksBriefly();
}

// Returns null if no offer has this identifier. The result points to an item of inView, so don't
// keep it beyond the next ShowOffers.
const AppStorePopUpItemInfo* StoreWindowConfigurator::OfferInView(const std::string& paymentId) const {
  const AppStoreOffer* offer = FirstWith(inView, &AppStorePopUpItemInfo::paymentId, paymentId);
  return offer ? offer->get() : nullptr;
}

// Gives the position of the card's image, from which bought gems fly. If no card matches, they
// start from the position of this component's own object.
vec3 StoreWindowConfigurator::PlaceOf(const std::string& paymentId) const {
  for (const StoreItemPopUpButton* card : Object().FindAllInTree<StoreItemPopUpButton>())
    if (card->paymentId == paymentId) return card->image->Place().Position();
  return Place().Position();
}

void StoreWindowConfigurator::LoadHeader(const std::string& name, const std::string& bundle) {
  // The name may come from a server, so reject any that would lead out of the folder.
  if (name.find_first_of("/\\") != name.npos || name.find("..") != name.npos) return;
  // Templates of an excluded bundle are looked up in the resources and placed at once. Others are
  // loaded asynchronously, so their header appears later than the offers.
  if (DataConf::active.assetBundles.IsPrefabsExcluded(bundle))
    return PlaceHeader(Resources::All().Find<Template>("templates/store/" + name));
  BundleAssets::GetAssetFromBundleAsync<Template>(this, bundle, name,
                                                  [this](const Template* header) { PlaceHeader(header); });
}

void StoreWindowConfigurator::PlaceHeader(const Template* header) {
  // Without a template, the earlier header stays in place.
  if (!header) return;
  for (SceneObject* earlier : headerTransform->Children()) earlier->Destroy();
  auto* info = GetWorld().Instantiate(header->Root(), headerTransform.Get()).Find<InfoConfigurator>();
  PromotionsController& promotions = *QVManager::Instance()->promotionsController;
  // A header without an InfoConfigurator is left as designed, and so is one shown while there is
  // no promotion.
  if (info && promotions.HasPromotion()) info->InitComponent(promotions.CurrentPromotion());
}

void StoreWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("StoreWindowLogic");
  is.Field("windowConfigurator", &StoreWindowLogic::windowConfigurator, is.FROM_OBJECT);
  is.Field("thanks", &StoreWindowLogic::thanks);
  is.Field("gems", &StoreWindowLogic::gems);
  is.Method("Continue", &StoreWindowLogic::Continue);
}

void StoreWindowLogic::WhenCreated() {
  const auto buy = [this](const std::string& paymentId, bool) { Buy(paymentId); };
  SingleStoreItemPopUpButton::OnStoreItemButtonPushed.Subscribe(this, buy);
  BundleStoreItemPopUpButton::OnStoreItemButtonPushed.Subscribe(this, buy);
  // Gems are only added up here. They have to arrive before the purchase is reported, or they
  // would fly with the next one.
  PaymentsManager::OnVirtualItemAdded.Subscribe(this, [this](VirtualItemIds item, int count) {
    if (item == VirtualItemIds::HARD_COIN) gemsBought += count;
  });
  PaymentsManager::OnAppStoreProductPurchased.Subscribe(this, &StoreWindowLogic::HandleOnPurchased);
}

void StoreWindowLogic::Buy(const std::string& paymentId) {
  const AppStorePopUpItemInfo* offer = windowConfigurator->OfferInView(paymentId);
  PaymentsManager* payments = PaymentsManager::Current();
  // A press on an offer that is no longer in the list is ignored.
  if (payments && offer) payments->PurchaseStoreProduct(*offer);
}

void StoreWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  // Remembered so that WindowPreHide enables input on the same map that was disabled here, even if
  // another has become current.
  lockedMap = MapController::Current();
  if (lockedMap) lockedMap->DisableInput(this);
  gems->SetAwaitsFlights(true);
}

void StoreWindowLogic::WindowPreHide(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreHide(window, forward);
  if (lockedMap) lockedMap->EnableInput(this);
  OnStoreClosed();
}

void StoreWindowLogic::HandleOnPurchased(const std::string& productId) {
  // The exchange resets the sum for the next purchase: after additions of 50 and 10, 60 gems fly
  // and 0 remain. PlaceOf must run before ReloadStore, which destroys the card it looks for. A
  // purchase without gems skips the flight.
  if (const int gems = std::exchange(gemsBought, 0))
    Start(LetGemsFly(windowConfigurator->PlaceOf(productId), gems));
  ReloadStore();
  if (thanks) thanks->Trigger("Show");
  AudioEventsBroadcaster::SendAudioEvent("UI_CollectButton");
}

// A coroutine that goes on after HandleOnPurchased has returned, so it takes its arguments by
// value. The sound and the new count wait until the flight is over.
Routine StoreWindowLogic::LetGemsFly(vec3 from, int count) {
  co_await FlyGems(from, gems->icon, count);
  AudioEventsBroadcaster::SendAudioEvent("UI_GemsReward_reached");
  gems->UpdateGemsCounter();
}

void StoreWindowLogic::ReloadStore() {
  const AppStoreOffers offers = PaymentsManager::Current()->GetMainAppStorePopUpInfoData();
  // An empty list keeps the present cards instead of clearing the shop.
  if (!offers.empty()) windowConfigurator->ShowOffers(offers);
}

}  // namespace qv
