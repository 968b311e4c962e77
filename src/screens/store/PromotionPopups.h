#pragma once

#include "economy/promotions/PromotionsController.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

// Opens the shop. All buttons are locked until it has opened or has reported an error.
void GoToTheShop();

// Shows the pages of promotions one after the other. Its parameter is a PromotionContent.
class InterstitialPopupConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // Shows the next page, or closes the popup after the last one.
  void NextInterstitial();
  void GoToShop();
  void ClosePopup();

  Ref<SceneObject> container;

 private:
  PromotionContent promotions;  // the promotions that haven't been shown yet
  Ref<SceneObject> currentGo;
};

// Added to the page of a promotion, so that its buttons can control the surrounding popup.
class InterstitialPopupLogicWrapper : public Component {
 public:
  static void Describe(ClassDescription& is);

  void NextInterstitial() { Tell(&InterstitialPopupConfigurator::NextInterstitial); }
  void GoToShop() { Tell(&InterstitialPopupConfigurator::GoToShop); }
  void ClosePopupMap() { Tell(&InterstitialPopupConfigurator::ClosePopup); }

 private:
  void Tell(void (InterstitialPopupConfigurator::*step)());
};

class InterstitialPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void ClosePopup() { ExitButton(); }
  void OkButton() {}
};

// A popup that only advertises a bundle.
class BundlePromotionPopupViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

class BundlePromotionPopupWindowLogic : public InterstitialPopupWindowLogic {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
