#pragma once

#include "screens/rewards/popup/RewardsPopupItems.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// Shows rewards one at a time, waiting for a tap after each. The first tap already grants all of them;
// everything after that is just animation.
class RewardsPopupWindowView : public Component {
 public:
  static constexpr const char* LOCALIZATION_NAME = "rewardpopup_header_{0}";
  static void Describe(ClassDescription& is);

  // Returns the localisation key for the name of an item, a chest or a character.
  static std::string NameKey(const std::string& reward);

  // Raised when all rewards have been granted. Anything that listeners save is written together with the
  // rewards.
  inline static Event<> OnTap;
  // Raised when the last reward has been collected.
  inline static Event<> OnCollect;

  void Configure(const std::string& titleKey, std::vector<Reward> given);

  void WhenStarted() override;

  void TapZone() { onTapped(); }

  Ref<RewardsPopupChest> rewardsPopupChest;
  Ref<RewardsPopupSimple> rewardsPopupSimple;
  Ref<RewardsPopupCharacter> rewardsPopupCharacter;
  Ref<Animator> titleAnimator;  // animates the titles and the dark background
  Ref<Label> title;
  Ref<Label> subtitle;
  Ref<SceneObject> tapToOpen;  // button that covers the whole screen
  Ref<SceneObject> tapToOpenText;
  Ref<SceneObject> tapToCollectText;
  Ref<SceneObject> closeInstructions;  // shown below an open chest

 private:
  void Prepare();
  AbstractRewardsPopupItem* ItemFor(const std::string& family) const;
  Routine PresentAll();
  Routine Present(RewardsObtained entry, AbstractRewardsPopupItem* item);
  Routine AwaitTap(Ref<SceneObject> hint);
  void GrantAll();
  void HideBackground();
  void Exitpopups();

  std::vector<Reward> rewards;
  std::vector<RewardsObtained> rewardsObtained;
  bool wasTapped = false;
  Event<> onTapped;
};

// Passes the popup's parameters to the view: the title's key and a std::vector<Reward>.
class RewardsPopupConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

class RewardsPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnClose;

  void WindowHidden(Window& window) override;
};

}  // namespace qv
