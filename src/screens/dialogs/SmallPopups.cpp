/*
 * Runs a popup that announces a planet and one that asks for a rating. For the first, the
 * configurator receives the name of the planet's map and hands it to the logic of the same window,
 * which reports it through OnNextPlanet when the button is pressed. The configuration therefore
 * has to come before the press. The rating popup needs no data and simply opens the rating page
 * and closes.
 */
#include "screens/dialogs/SmallPopups.h"

#include "app/device/AppRater.h"
#include "core/bundles/BundleAssets.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void PlanetUnlockedConfigurator::Describe(ClassDescription& is) {
  is.Named("PlanetUnlockedConfigurator");
  is.Field("popupImage", &PlanetUnlockedConfigurator::popupImage);
  is.Field("planetName", &PlanetUnlockedConfigurator::planetName);
}

void PlanetUnlockedConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const std::string* planet = configuration.Get<std::string>(0);
  if (!planet) return;
  // Comes before the check for VaskoriumI, because NextPlanet needs the map's name for the other
  // planets too.
  if (auto* logic = GetWindow()->GetWindowLogic<PlanetUnlockedWindowLogic>()) logic->SetPlanet(*planet);
  if (*planet != "VaskoriumI") return;

  // Hide the template's picture, which shows a different planet, until the right one has loaded.
  Localize::Show(planetName, "memory_vaskorium1");
  popupImage->SetEnabled(false);
  BundleAssets::GetAssetFromBundleAsync<Sprite>(this, "textures/comingsoon", "QV_Cooming_soon_Vaskorium",
                                                [this](const Sprite* picture) {
                                                  popupImage->sprite = picture;
                                                  // If the load yields no picture, the image stays
                                                  // hidden rather than show the wrong planet.
                                                  popupImage->SetEnabled(picture != nullptr);
                                                });
}

void PlanetUnlockedWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("PlanetUnlockedWindowLogic");
  is.Method("NextPlanet", &PlanetUnlockedWindowLogic::NextPlanet);
}

void PlanetUnlockedWindowLogic::NextPlanet() {
  // The name is empty if the popup was configured without one. The button then only closes it.
  if (!planet.empty()) OnNextPlanet(planet);
  ExitButton();
}

void RatePopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("RatePopupWindowLogic");
  is.Method("YesButtonAction", &RatePopupWindowLogic::YesButtonAction);
}

void RatePopupWindowLogic::YesButtonAction() {
  AppRater::OpenRateUrl();
  WindowManager::Instance()->Back(true, ExecuteIfReady);
}

}  // namespace qv
