#pragma once

#include "screens/store/OfferParts.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// The popups with which lessons announce power-ups. These are named by their identifiers, such as "PU_SAW";
// a text of the lesson's own is a key, and takes the place of the usual one.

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

// A new kind can be used from the next level on.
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
  // The player wants to go straight into this chapter's next level; the lessons load it.
  inline static Event<const std::string&> OnNextLevelWanted;

  void WindowHidden(Window& window) override;

  void PlayLevel();
  // Closes, and then opens the popup of the next level.
  void OpenPrelevel();

 private:
  bool leadsToNextLevel = false;
};

// The player has earned some.
class PowerUpAchievePopupViewConfigurator : public WindowViewConfigurator {
 public:
  static constexpr const char* LOC_KEY_POWERUP_ACHIEVE_GENERIC = "popup_achieve_generic";
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> descriptionText;
  Ref<Image> image;
};

}  // namespace qv
