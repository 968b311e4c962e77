#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Image;
class Label;

// Announces the next planet; its parameter is the name of that planet's map. The template shows the one that
// follows the first, and the one that is still to come has a picture in a bundle.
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

  // The player wants to go to the planet of this map; the hub takes them there.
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
