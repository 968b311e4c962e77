#pragma once

#include "economy/promotions/PromotionsController.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

// Opens the shop, and lets no button act until it has come or has said why not.
void GoToTheShop();

// Shows the pages of promotions one after the other. Its parameter is a PromotionContent.
class InterstitialPopupConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // After the last one the popup closes.
  void NextInterstitial();
  void GoToShop();
  void ClosePopup();

  Ref<SceneObject> container;

 private:
  PromotionContent promotions;  // those still to come
  Ref<SceneObject> currentGo;
};

// Lets the buttons of such a page steer the popup in which it is shown.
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

// A popup that only praises a bundle.
class BundlePromotionPopupViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

class BundlePromotionPopupWindowLogic : public InterstitialPopupWindowLogic {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
