#pragma once

#include "screens/rewards/popup/RewardsPopupItems.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// Presents rewards one at a time, from tap to tap. The first tap grants them all; the rest is show.
class RewardsPopupWindowView : public Component {
 public:
  static constexpr const char* LOCALIZATION_NAME = "rewardpopup_header_{0}";
  static void Describe(ClassDescription& is);

  // The key of what an item, a chest or a character is called here.
  static std::string NameKey(const std::string& reward);

  // All is granted. What a listener saves is written together with the rewards.
  inline static Event<> OnTap;
  // The last reward has been collected.
  inline static Event<> OnCollect;

  void Configure(const std::string& titleKey, std::vector<Reward> given);

  void WhenStarted() override;

  void TapZone() { onTapped(); }

  Ref<RewardsPopupChest> rewardsPopupChest;
  Ref<RewardsPopupSimple> rewardsPopupSimple;
  Ref<RewardsPopupCharacter> rewardsPopupCharacter;
  Ref<Animator> titleAnimator;  // of the titles and the shade behind all
  Ref<Label> title;
  Ref<Label> subtitle;
  Ref<SceneObject> tapToOpen;  // a button over the whole screen
  Ref<SceneObject> tapToOpenText;
  Ref<SceneObject> tapToCollectText;
  Ref<SceneObject> closeInstructions;  // below an open chest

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

// Opened with the key of its title and a std::vector<Reward>.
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
