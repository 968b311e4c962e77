#pragma once

#include "screens/store/VirtualPurchase.h"

namespace qv {

// Shows the player's lives in one of three states: full, unlimited, or missing and for sale.
class MoreLivesWindowConfigurator : public VirtualPurchaseWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);
  // Raised whenever the popup is updated while the player has no lives left.
  inline static Event<> OnShowNoLifesPopup;

  void WhenStarted() override;
  void EachFrame() override;
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  void UpdateUI();

  Ref<Label> unlimitedHeaderText;  // used in all states
  Ref<Label> livesCount;
  Ref<SceneObject> unlimitedSign;  // replaces livesCount
  Ref<SceneObject> fullPanel;
  Ref<Button> fullOkButton;
  Ref<SceneObject> notFullPanel;  // contains the objects for the other two states
  Ref<Label> lifes_message;
  Ref<Label> minutesLabel;
  Ref<SceneObject> normalTimer;
  Ref<Button> refillButton;
  Ref<SceneObject> unlimitedTimer;
  Ref<Button> unlimitedOkButton;

  std::string normalHeaderKey = "morelivespopup_header_1";
  std::string unlimitedHeaderKey = "morelivespopup_unlimited_header_1";
  std::string unlimitedDescriptionKey = "morelivespopup_unlimited_full_text";

 private:
  bool isUnlimitedTime = false;
};

class MoreLivesWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowShown(Window& window) override;
  void WindowOnForeground(Window&) override { view->UpdateUI(); }

  void RefillButton();

  Ref<MoreLivesWindowConfigurator> view;
};

}  // namespace qv
