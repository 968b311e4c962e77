#include "economy/promotions/PromotionsController.h"

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "app/scenes/LoadingScreen.h"
#include "app/updates/BundlesController.h"
#include "app/updates/PelmarResourcesController.h"
#include "core/bundles/BundleAssets.h"
#include "core/collections/ListExtensions.h"
#include "core/files/TryGetValue.h"
#include "data/config/DataConf.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

bool IsBuiltIn(const std::string& bundle) { return DataConf::active.assetBundles.IsPrefabsExcluded(bundle); }

// Returns null if the name contains "..". Names come from a server, so this prevents path traversal.
const Template* BuiltInTemplate(const std::string& name) {
  return name.find("..") == name.npos ? Resources::All().Find<Template>("templates/" + name) : nullptr;
}

// Returns the promotion's offers for this kind of device, or null.
const StoreDeviceConfig* OwnOffersOf(const PelmarPromotion& promotion) {
  for (const StoreDeviceConfig& offers : promotion.devicesConfig)
    if (ToLower(offers.deviceId) == ToLower(Store::DEVICE)) return &offers;
  return nullptr;
}

bool IsReachedIn(const std::string& chapter, const PromotionElement& element) {
  return element.HasToShow(
      PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK));
}

// Both functions return whether the player has reached all levels that the promotion's elements require. A
// promotion shows either all of its elements in a place or none.
bool CanShowBrivoPromotion(const PelmarPromotion& promotion) {
  return std::ranges::all_of(promotion.brivoBayElements,
                             [](auto& element) { return IsReachedIn(element.map, element); });
}

bool CanShowMapPromotion(const PelmarPromotion& promotion) {
  const std::string chapter = PlayerSave::Card().user.GetCurrentMap();
  return std::ranges::all_of(promotion.mapElements,
                             [&](auto& element) { return IsReachedIn(chapter, element); });
}

void OpenInterstitials(const PromotionContent& interstitials) {
  if (WindowManager* windows = WindowManager::Current())
    windows->NavigateTo(WindowId::InterstitialPopup, WindowViewConfiguration::With(interstitials));
}

}  // namespace

void PromotionsController::Describe(ClassDescription& is) { is.Named("PromotionsController"); }

void PromotionsController::Initcomponent() {
  promotions.clear();
  promotionsBundles.clear();
  BundlesController::OnAssetBundleDownloaded.Subscribe(this,
                                                       &PromotionsController::HandleOnAssetBundleDownloaded);
  PelmarResourcesController::OnPromotionsLoaded.Subscribe(this,
                                                          &PromotionsController::HandleOnPromotionsLoaded);
  AddPromotions(DataConf::active.pelmarPromotions);
}

// Adds the server's promotions. The first announcement replaces those cached at the last start; later ones
// only add to the list.
void PromotionsController::HandleOnPromotionsLoaded(const std::vector<PelmarPromotion>& announced) {
  if (!std::exchange(hasServerAnnounced, true)) {
    promotions.clear();
    CheckPromotions();
  }
  AddPromotions(announced);
}

void PromotionsController::AddPromotions(const std::vector<PelmarPromotion>& added) {
  for (const PelmarPromotion& promotion : added) {
    auto known = std::ranges::find(promotions, promotion.uid, &PelmarPromotion::uid);
    if (known == promotions.end()) known = promotions.emplace(known);
    *known = std::make_shared<const PelmarPromotion>(promotion);
    FetchStoreAtlas(promotion.bundle);
  }
  std::ranges::stable_sort(promotions, {}, &PelmarPromotion::priority);
  CheckPromotions();
  requestingProductList = true;
}

// ---- The active promotion ----

bool PromotionsController::CheckPromotions() {
  Promotion chosen;
  for (const Promotion& promotion : promotions) {
    if (promotion->devicesConfig.empty() || !IsPromotionReady(*promotion)) continue;
    const bool isLowest = !chosen;
    chosen = promotion;
    // If the current promotion has the lowest priority, it remains active, even if one with a higher priority
    // starts or if it is announced again with different offers.
    if (isLowest && currentPromotion && currentPromotion->uid == promotion->uid) break;
  }
  if (chosen != currentPromotion) {
    const StoreDeviceConfig* offers = chosen ? OwnOffersOf(*chosen) : nullptr;
    currentPromotion = offers ? chosen : nullptr;
    currentStoreDevice.reset();
    if (offers) currentStoreDevice = DataConf::active.store.ApplyConfig(*offers);
  }
  return currentPromotion != nullptr;
}

bool PromotionsController::IsPromotionReady(const PelmarPromotion& promotion) {
  if (promotion.time.size() < 2) return false;
  const UtcTime fromTime = ParseTime(promotion.time[0]).value_or(UtcTime::min());
  const UtcTime toTime = ParseTime(promotion.time[1]).value_or(UtcTime::min());
  return fromTime < SaveGame::Now() && SaveGame::Now() < toTime;
}

bool PromotionsController::CanShowPromotion(const PelmarPromotion& promotion, bool isInterstitial) {
  const SaveGame::Areas::Store& store = PlayerSave::Card().store;
  const auto isBought = [&](Name id) { return store.IsBundleIdPurchased(id); };
  const auto& praised = promotion.bundlesToStopShowing;
  if (!IsPromotionReady(promotion) || (!praised.empty() && std::ranges::all_of(praised, isBought)) ||
      PlayerSave::Card().user.GetBootTimes() < promotion.minBootsToShowBundle)
    return false;
  const auto* shown = isInterstitial ? store.GetPromotionShownInfo(promotion.uid) : nullptr;
  using Hours = std::chrono::duration<double, std::ratio<3600>>;
  return !shown || Hours(SaveGame::Now() - shown->lastTimeShowed).count() > promotion.hoursToNextShow;
}

const StoreDeviceConfig& PromotionsController::Offers() const {
  return currentStoreDevice ? *currentStoreDevice : DataConf::active.store.DeviceConfig();
}

// ---- Pictures for the store ----

void PromotionsController::FetchStoreAtlas(const std::string& bundle) {
  if (IsBuiltIn(bundle)) return AddStoreAtlas(BuiltInTemplate(CUSTOM_SHOP_ATLAS));
  if (bundle.empty()) return;
  AddOnce(promotionsBundles, bundle);
  if (BundlesController* downloads = BundlesController::Current()) downloads->LoadSingleBundle(bundle);
}

void PromotionsController::HandleOnAssetBundleDownloaded(const std::string& bundle) {
  if (std::erase(promotionsBundles, bundle) > 0)
    BundleAssets::GetAssetFromBundleAsync<Template>(this, bundle, CUSTOM_SHOP_ATLAS,
                                                    [this](const Template* atlas) { AddStoreAtlas(atlas); });
}

void PromotionsController::AddStoreAtlas(const Template* carrier) {
  const CustomAtlasShopLoader* atlas = carrier ? carrier->Root().Find<CustomAtlasShopLoader>() : nullptr;
  if (!atlas || std::ranges::count(storeAtlases, atlas) > 0) return;
  storeAtlases.push_back(atlas);
  OnStoreAtlasLoaded(*atlas);
}

// ---- Promotions in the hub and on the maps ----

void PromotionsController::RequestBrivoBayPromotions() {
  std::vector<Request> requests;
  for (const Promotion& promotion : promotions) {
    if (!CanShowBrivoPromotion(*promotion)) continue;
    for (const BrivoBayElement& element : promotion->brivoBayElements)
      requests.push_back(
          {promotion, element.prefab, element.element == BrivoBayElementsType::brivoBayInterstitial});
  }
  hub.loading.Stop();
  hub.loading = Start(ShowInHub(std::move(requests)));
}

void PromotionsController::RequestMapPromotions() {
  std::vector<Request> requests;
  for (const Promotion& promotion : promotions) {
    if (!CanShowMapPromotion(*promotion)) continue;
    for (const MapElement& element : promotion->mapElements)
      requests.push_back({promotion, element.prefab, element.element == MapElementsType::mapInterstitial});
  }
  map.loading.Stop();
  map.loading = Start(ShowOnMap(std::move(requests)));
}

void PromotionsController::LaunchMapInterstitials() {
  OpenInterstitials(std::exchange(map.interstitials, {}));
}

Routine PromotionsController::ShowInHub(std::vector<Request> requests) {
  co_await LoadContent(&hub, requests);
  // Wait for the window, because the hub requests its promotions shortly before its window exists.
  co_await NextFrame();
  // A popup uses the current screen contents as its background, so the loading screen must have closed.
  while (!hub.interstitials.empty() && LoadingScreen::isInstanced()) co_await NextFrame();
  if (!hub.interstitials.empty()) {
    OpenInterstitials(hub.interstitials);
    // Banners are hidden while an interstitial is open. Wait for it, or they would appear briefly before it
    // opens.
    co_await Until([] { return !WindowManager::Current() || WindowManager::Current()->IsReady(); });
  }
  if (!hub.others.empty()) OnBannersLaunched(hub.others);
}

Routine PromotionsController::ShowOnMap(std::vector<Request> requests) {
  co_await LoadContent(&map, requests);
  if (!map.others.empty()) LaunchMapButton();
}

// Skips unavailable content, such as templates whose bundle has not been downloaded.
Routine PromotionsController::LoadContent(Stage* stage, std::vector<Request> requests) {
  stage->interstitials.clear();
  stage->others.clear();
  stage->contentToLoad = static_cast<int>(requests.size());
  for (const Request& request : requests) {
    const std::function<void(const Template*)> keep = [&](const Template* found) {
      if (!found) return;
      PromotionContent& content = request.isInterstitial ? stage->interstitials : stage->others;
      std::erase_if(content, [&](const auto& entry) { return entry.first == request.promotion; });
      content.emplace_back(request.promotion, found);
    };
    if (CanShowPromotion(*request.promotion, request.isInterstitial)) {
      if (IsBuiltIn(request.promotion->bundle))
        keep(BuiltInTemplate(request.prefab));
      else
        co_await BundleAssets::WaitGetAssetFromBundleAsync<Template>(request.promotion->bundle,
                                                                     request.prefab, keep);
    }
    --stage->contentToLoad;
  }
}

}  // namespace qv
