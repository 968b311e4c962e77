#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Image;
class Label;

// Announces a newly unlocked planet. Its parameter is the name of the planet's map. The template shows the
// second planet. Only VaskoriumI, which isn't playable yet, loads its picture from a bundle.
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
