#include "screens/store/ShopPopup.h"

#include "app/QVManager.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "economy/payments/PaymentsManager.h"
#include "map/planet/MapController.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "screens/store/PromotionViews.h"

namespace qv {

void StoreWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("StoreWindowConfigurator");
  is.Field("singleTemplate", &StoreWindowConfigurator::singleTemplate);
  is.Field("singleShopItemsContent", &StoreWindowConfigurator::singleShopItemsContent);
  is.Field("bundleTemplate", &StoreWindowConfigurator::bundleTemplate);
  is.Field("firstBundleShopItemsContent", &StoreWindowConfigurator::firstBundleShopItemsContent);
  is.Field("bundleShopItemsContent", &StoreWindowConfigurator::bundleShopItemsContent);
  is.Field("moreBundleButton", &StoreWindowConfigurator::moreBundleButton);
  is.Field("headerTransform", &StoreWindowConfigurator::headerTransform);
  is.Method("ShowAllBundlesButtons", &StoreWindowConfigurator::ShowAllBundlesButtons);
}

void StoreWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  if (const auto* offers = configuration.Find<AppStoreOffers>(STORE_ITEMS_INFO)) ShowOffers(*offers);
  const auto* headerName = configuration.Find<std::string>(HEADER_NAME);
  const auto* headerBundle = configuration.Find<std::string>(HEADER_BUNDLE);
  if (headerName && headerBundle) LoadHeader(*headerName, *headerBundle);
}

void StoreWindowConfigurator::ShowOffers(const AppStoreOffers& offers) {
  for (const Ref<SceneObject>& shelf :
       {singleShopItemsContent, firstBundleShopItemsContent, bundleShopItemsContent})
    for (SceneObject* card : shelf->Children()) {
      card->SetActive(false);
      card->Destroy();
    }

  for (const AppStoreOffer& offer : offers) {
    if (const auto* single = dynamic_cast<const SingleAppStorePopUpItemInfo*>(offer.get()))
      GetWorld().Instantiate(*singleTemplate, singleShopItemsContent.Get()).Configure(*single);
    if (const auto* bundle = dynamic_cast<const BundleAppStorePopUpItemInfo*>(offer.get())) {
      if (firstBundleShopItemsContent->ChildCount() == 0)
        GetWorld().Instantiate(*bundleTemplate, firstBundleShopItemsContent.Get()).Configure(*bundle);
      GetWorld().Instantiate(*bundleTemplate, bundleShopItemsContent.Get()).Configure(*bundle);
    }
  }
  ArrangeBundles();
}

void StoreWindowConfigurator::ShowAllBundlesButtons() {
  showsAllBundles = true;
  ArrangeBundles();
}

void StoreWindowConfigurator::ArrangeBundles() {
  const int bundles = bundleShopItemsContent->ChildCount();
  firstBundleShopItemsContent->SetActive(bundles > 0 && !showsAllBundles);
  bundleShopItemsContent->SetActive(bundles > 0 && showsAllBundles);
  PutInSight(moreBundleButton, bundles > 1 && !showsAllBundles);
}

void StoreWindowConfigurator::LoadHeader(const std::string& name, const std::string& bundle) {
  // The name may come from a server, and must not lead out of its folder.
  if (name.find_first_of("/\\") != name.npos || name.find("..") != name.npos) return;
  if (DataConf::inPlay.assetBundles.IsPrefabsExcluded(bundle))
    return PlaceHeader(Resources::All().Find<Template>("templates/store/" + name));
  BundleAssets::GetAssetFromBundleAsync<Template>(this, bundle, name,
                                                  [this](const Template* header) { PlaceHeader(header); });
}

void StoreWindowConfigurator::PlaceHeader(const Template* header) {
  if (!header) return;
  auto* info = GetWorld().Instantiate(header->Root(), headerTransform.Get()).Find<InfoConfigurator>();
  PromotionsController& promotions = *QVManager::Instance()->promotionsController;
  if (info && promotions.HasPromotion()) info->InitComponent(promotions.CurrentPromotion());
}

void StoreWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("StoreWindowLogic");
  is.Field("windowConfigurator", &StoreWindowLogic::windowConfigurator, is.FROM_OBJECT);
  is.Field("thanks", &StoreWindowLogic::thanks);
  is.Method("Continue", &StoreWindowLogic::Continue);
}

void StoreWindowLogic::WhenCreated() {
  const auto buy = [](const std::string& paymentId, bool isFree) {
    if (PaymentsManager* payments = PaymentsManager::Current())
      payments->PurchaseStoreProduct(paymentId, isFree);
  };
  SingleStoreItemPopUpButton::OnStoreItemButtonPushed.Subscribe(this, buy);
  BundleStoreItemPopUpButton::OnStoreItemButtonPushed.Subscribe(this, buy);
  PaymentsManager::OnAppStoreProductPurchased.Subscribe(this, &StoreWindowLogic::HandleOnPurchased);
}

void StoreWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  lockedMap = MapController::Current();
  if (lockedMap) lockedMap->DisableInput(this);
}

void StoreWindowLogic::WindowPreHide(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreHide(window, forward);
  if (lockedMap) lockedMap->EnableInput(this);
  OnStoreClosed();
}

void StoreWindowLogic::HandleOnPurchased(const std::string&) {
  ReloadStore();
  if (thanks) thanks->Trigger("Show");
  AudioEventsBroadcaster::SendAudioEvent("UI_CollectButton");
}

void StoreWindowLogic::ReloadStore() {
  const AppStoreOffers offers = PaymentsManager::Current()->GetMainAppStorePopUpInfoData();
  if (!offers.empty()) windowConfigurator->ShowOffers(offers);
}

}  // namespace qv
