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
  // One advertisement at a time.
  WindowManager::OnAnyStateChanged.Subscribe(this, [this](bool) {
    const WindowManager* manager = WindowManager::Current();
    bannerTransform->SetActive(!manager || !manager->IsOpen(WindowId::InterstitialPopup));
  });
}

template <class Configurator>
void HubPromotions::Add(const PromotionContent& content, SceneObject& parent, Shown& shown) {
  for (const auto& [promotion, look] : content) {
    if (shown.contains(promotion)) continue;
    SceneObject& copy = GetWorld().Instantiate(look->Root(), &parent);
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

void HubPromotions::RemovePromotionBanner(const Promotion& promotion) {
  const auto entry = promotionsBannerGo.extract(promotion);
  if (entry && entry.mapped()) entry.mapped()->Destroy();
}

void HubPromotions::RemoveAll(Shown& shown) {
  for (const auto& [promotion, object] : std::exchange(shown, {}))
    if (object) object->Destroy();
}

}  // namespace qv
