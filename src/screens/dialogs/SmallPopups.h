#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Image;
class Label;

// Announces a newly unlocked planet. Its parameter is the name of the planet's map. The popup's template
// contains the name and the picture of the second planet. They are only replaced for VaskoriumI, which isn't
// playable yet and has its picture in a bundle.
class PlanetUnlockedConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Image> popupImage;
  Ref<Label> planetName;
};

class PlanetUnlockedWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the map's name when the player chooses to go to the new planet. The hub then loads it.
  inline static Event<const std::string&> OnNextPlanet;

  void SetPlanet(const std::string& mapName) { planet = mapName; }
  void NextPlanet();

 private:
  std::string planet;
};

// Asks the player to rate the game.
class RatePopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void YesButtonAction();
};

}  // namespace qv
