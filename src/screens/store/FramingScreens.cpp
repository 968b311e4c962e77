/*
 * Connects two windows to the rest of the game. The backdrop is driven by static events, so other
 * code can show or hide it without holding a reference to the window, and OnOpen tells that code
 * when the window has been shown. The event window's buttons only pass the player on: to the hub
 * scene, the shop, the offer for lives or the popup about discs.
 */
#include "screens/store/FramingScreens.h"

#include "app/scenes/LoadingScreen.h"
#include "core/GameNames.h"
#include "economy/payments/PaymentsManager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "screens/store/PromotionPopups.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void BackgroundPopupWindowView::Describe(ClassDescription& is) {
  is.Extends<PopupWindowView>();
  is.Named("BackgroundPopupWindowView");
  is.Field("backgroundAnimator", &BackgroundPopupWindowView::backgroundAnimator);
}

void BackgroundPopUpWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("BackgroundPopUpWindowLogic");
  is.Field("view", &BackgroundPopUpWindowLogic::view, is.FROM_OBJECT);
}

// The handlers use view and its animator without a check, so both must be set before either event
// is raised.
void BackgroundPopUpWindowLogic::WhenCreated() {
  ShowBackground.Subscribe(this, [this] { view->backgroundAnimator->Trigger("Show"); });
  HideBackground.Subscribe(this, [this] { view->backgroundAnimator->Trigger("Hide"); });
}

// The base class handles the window first, so listeners to OnOpen run after that work is done.
void BackgroundPopUpWindowLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  OnOpen();
}

void EventMainWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("EventMainWindowLogic");
  is.Method("BackButton", &EventMainWindowLogic::BackButton);
  is.Method("ShopButton", &EventMainWindowLogic::ShopButton);
  is.Method("MoreLivesButton", &EventMainWindowLogic::MoreLivesButton);
  is.Method("MemoryShardsButton", &EventMainWindowLogic::MemoryShardsButton);
}

void EventMainWindowLogic::BackButton() { LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE); }

void EventMainWindowLogic::ShopButton() { GoToTheShop(); }

void EventMainWindowLogic::MoreLivesButton() {
  if (PaymentsManager* payments = PaymentsManager::Current())
    payments->ShowVirtualStore(PaymentsManager::POPUP_ID_MORE_LIVES);
}

void EventMainWindowLogic::MemoryShardsButton() {
  WindowManager::Instance()->NavigateTo(WindowId::MemoryLockedPopup, WindowViewConfiguration::With());
}

}  // namespace qv
