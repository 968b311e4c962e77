/*
 * Steps through a queue of promotion pages in one popup and leads from there to the shop.
 * DynamicConfigure fills the queue, and NextInterstitial takes one entry off it for each page
 * until none is left. Buttons on a page reach the popup through the wrapper component, which
 * passes the call up to the configurator among its parents.
 */
#include "screens/store/PromotionPopups.h"

#include "app/PlayerSave.h"
#include "core/log/Debug.h"
#include "economy/payments/PaymentsManager.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "screens/store/PromotionViews.h"
#include "ui/input/InputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void GoToTheShop() {
  PaymentsManager* payments = PaymentsManager::Current();
  // Return before the lock is added, or the buttons would be locked with no shop on its way.
  if (!payments) return;
  InputManager::Instance()->AddLockContext(InputManagerLockContext::CheckingInternet);
  payments->ShowMainStorePopUp();
}

void InterstitialPopupConfigurator::Describe(ClassDescription& is) {
  is.Named("InterstitialPopupConfigurator");
  is.Field("container", &InterstitialPopupConfigurator::container);
}

void InterstitialPopupConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* given = configuration.Find<PromotionContent>(0);
  // Without a parameter the queue is empty, so the popup closes right away.
  promotions = given ? *given : PromotionContent();
  NextInterstitial();
}

void InterstitialPopupConfigurator::NextInterstitial() {
  // With promotions A and B, the first call shows A, the second B, and the third closes the popup.
  if (promotions.empty()) return ClosePopup();
  if (currentGo) currentGo->DestroyNow();
  // Copied, because the entry is erased from the queue before its page is created.
  const auto [promotion, page] = promotions.front();
  promotions.erase(promotions.begin());

  currentGo = GetWorld().Instantiate(page->Root(), container.Get());
  if (auto* configurator = currentGo->Find<PromotionConfigurator>())
    configurator->InitComponent(promotion);
  else
    Debug::LogWarning("There are no insterstitial configurator.");
  // A promotion counts as shown once its page is up. Those still in the queue stay unmarked if the
  // player closes the popup early.
  PlayerSave::Card().store.SavePromotionAsShown(promotion->uid);
  PlayerSave::Save();
}

void InterstitialPopupConfigurator::GoToShop() {
  ClosePopup();
  GoToTheShop();
}

void InterstitialPopupConfigurator::ClosePopup() {
  WindowManager::Instance()->ClosePopup(WindowId::InterstitialPopup);
}

void InterstitialPopupLogicWrapper::Describe(ClassDescription& is) {
  is.Named("InterstitialPopupLogicWrapper");
  is.Method("NextInterstitial", &InterstitialPopupLogicWrapper::NextInterstitial);
  is.Method("GoToShop", &InterstitialPopupLogicWrapper::GoToShop);
  is.Method("ClosePopupMap", &InterstitialPopupLogicWrapper::ClosePopupMap);
}

void InterstitialPopupLogicWrapper::Tell(void (InterstitialPopupConfigurator::*step)()) {
  // NextInterstitial may destroy the page that holds this wrapper, so don't use the wrapper after
  // the call.
  if (auto* popup = Object().FindInParents<InterstitialPopupConfigurator>()) (popup->*step)();
}

void InterstitialPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("InterstitialPopupWindowLogic");
  is.Method("ClosePopup", &InterstitialPopupWindowLogic::ClosePopup);
  is.Method("OkButton", &InterstitialPopupWindowLogic::OkButton);
}

void BundlePromotionPopupViewConfigurator::Describe(ClassDescription& is) {
  is.Named("BundlePromotionPopupViewConfigurator");
}

void BundlePromotionPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<InterstitialPopupWindowLogic>();
  is.Named("BundlePromotionPopupWindowLogic");
}

}  // namespace qv
