/*
 * Keeps one object in the hub's window for each promotion shown, with one map for banners and
 * another for buttons. Events of PromotionsController add copies of the promotions' templates, and
 * EachFrame asks the controller whether each may still be shown. Both maps share the same code for
 * adding and removing.
 */
#include "screens/hub/window/HubPromotions.h"

#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "screens/store/PromotionViews.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void HubPromotions::Describe(ClassDescription& is) {
  is.Named("HubPromotions");
  is.Field("bannerTransform", &HubPromotions::bannerTransform);
  is.Field("promotionButtonTransform", &HubPromotions::promotionButtonTransform);
}

void HubPromotions::WhenCreated() {
  PromotionsController::OnBannersLaunched.Subscribe(this, &HubPromotions::AddPromotionBanners);
  PromotionsController::OnMapButtonsLaunched.Subscribe(this, &HubPromotions::AddPromotionButton);
  // Hide the banners while the interstitial popup is open, so that only one advertisement is visible at a
  // time.
  WindowManager::OnAnyStateChanged.Subscribe(this, [this](bool) {
    const WindowManager* manager = WindowManager::Current();
    bannerTransform->SetActive(!manager || !manager->IsOpen(WindowId::InterstitialPopup));
  });
}

void HubPromotions::EachFrame() {
  // Removes at most one banner and one button per frame, so three banners that end together are
  // gone after three frames. The map is therefore not changed while FindEnded walks through it.
  if (const Promotion ended = FindEnded(promotionsBannerGo)) RemovePromotionBanner(ended);
  if (const Promotion ended = FindEnded(promotionsButtonGo)) Remove(ended, promotionsButtonGo);
}

Promotion HubPromotions::FindEnded(const Shown& shown) {
  for (const auto& [promotion, object] : shown)
    if (!PromotionsController::CanShowPromotion(*promotion, false)) return promotion;
  // Null means that none has ended, which EachFrame relies on.
  return nullptr;
}

template <class Configurator>
void HubPromotions::Add(const PromotionContent& content, SceneObject& parent, Shown& shown) {
  for (const auto& [promotion, look] : content) {
    // A second copy would replace the first in the map, and the first would stay on screen with
    // nothing left to remove it.
    if (shown.contains(promotion)) continue;
    SceneObject& copy = GetWorld().Instantiate(look->Root(), &parent);
    // The configurator is optional: a template without one is shown as it is.
    if (auto* configurator = copy.Find<Configurator>()) configurator->InitComponent(promotion);
    shown[promotion] = copy;
  }
}

void HubPromotions::AddPromotionBanners(const PromotionContent& content) {
  Add<PromotionConfigurator>(content, *bannerTransform, promotionsBannerGo);
}

void HubPromotions::AddPromotionButton(const PromotionContent& content) {
  Add<InfoConfigurator>(content, *promotionButtonTransform, promotionsButtonGo);
}

void HubPromotions::Remove(const Promotion& promotion, Shown& shown) {
  // The entry leaves the map before its object is destroyed. A promotion that isn't shown gives an
  // empty entry, and an object that is already gone is skipped.
  const auto entry = shown.extract(promotion);
  if (entry && entry.mapped()) entry.mapped()->Destroy();
}

void HubPromotions::RemoveAll(Shown& shown) {
  // The map is emptied before the first object is destroyed, and the loop works on the old
  // contents.
  for (const auto& [promotion, object] : std::exchange(shown, {}))
    if (object) object->Destroy();
}

}  // namespace qv
