#pragma once

#include "screens/store/VirtualPurchase.h"

namespace qv {

// How the player's lives stand, in one of three faces: full, unlimited, or missing and for sale.
class MoreLivesWindowConfigurator : public VirtualPurchaseWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);
  // Whenever it is drawn with no life left.
  inline static Event<> OnShowNoLifesPopup;

  void WhenStarted() override;
  void EachFrame() override;
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  void UpdateUI();

  Ref<Label> unlimitedHeaderText;  // of all faces
  Ref<Label> livesCount;
  Ref<SceneObject> unlimitedSign;  // in place of the count
  Ref<SceneObject> fullPanel;
  Ref<Button> fullOkButton;
  Ref<SceneObject> notFullPanel;  // holds the other two faces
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
