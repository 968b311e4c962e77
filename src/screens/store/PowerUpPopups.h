#pragma once

#include "screens/store/OfferParts.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// The popups in which tutorials announce power-ups. A power-up is given by its identifier, such as "PU_SAW".
// The custom texts are localisation keys that replace the default texts.

namespace qv {

struct PowerUpUnlockedInfo {
  static void Describe(ClassDescription& is);

  std::string powerUp;
  std::string customUnlockedText;
  std::string customDescriptionText;
};

struct PowerUpAchieveInfo {
  static void Describe(ClassDescription& is);

  std::string powerUp;
  int earnedAmount = 0;
  std::string customDescriptionText;
};

// Announces a new kind of power-up, which can be used from the next level on.
class PowerUpUnlockedPopupViewConfigurator : public WindowViewConfigurator {
 public:
  static constexpr const char* LOC_KEY_POWERUP_UNLOCKED_GENERIC = "generic_unlockpopup_text";
  static constexpr const char* LOC_KEY_POWERUP_UNLOCKED_TIP_GENERIC = "generic_unlockpopup_tip";
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> unlockedText;
  Ref<Label> descriptionText;
  Ref<Image> image;
};

class PowerUpUnlockedWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  // Raised with the planet's name when the player wants to start its next level right away. The
  // TutorialsManager then loads that level.
  inline static Event<const std::string&> OnNextLevelWanted;

  void WindowHidden(Window& window) override;

  void PlayLevel();
  // Closes this popup, then opens the popup of the next level.
  void OpenPrelevel();

 private:
  bool leadsToNextLevel = false;
};

// Tells the player how many power-ups they have earned.
class PowerUpAchievePopupViewConfigurator : public WindowViewConfigurator {
 public:
  static constexpr const char* LOC_KEY_POWERUP_ACHIEVE_GENERIC = "popup_achieve_generic";
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> descriptionText;
  Ref<Image> image;
};

}  // namespace qv
