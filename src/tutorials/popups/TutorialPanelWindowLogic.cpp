/*
 * Closes a tutorial popup as soon as the window manager is ready, and returns the lifted button to
 * its window. Continue only records the request and EachFrame carries it out, while WindowPreHide
 * does the cleaning up for every way of closing.
 */
#include "tutorials/popups/TutorialPanelWindowLogic.h"

#include "platform/describe/Describe.h"
#include "screens/rewards/items/GemController.h"
#include "tutorials/popups/TutorialButton.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void TutorialPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("TutorialPanelWindowLogic");
  is.Method("Continue", &TutorialPanelWindowLogic::Continue);
}

// Returns null if there is no manager or popup, or if the topmost popup belongs to another kind of
// logic.
TutorialPanelWindowLogic* TutorialPanelWindowLogic::FindTopmost() {
  const Window* popup = WindowManager::Current() ? WindowManager::Current()->CurrentPopup() : nullptr;
  return popup ? dynamic_cast<TutorialPanelWindowLogic*>(popup->Logic()) : nullptr;
}

void TutorialPanelWindowLogic::Continue() {
  ResetTutorialButton();
  pendingContinue = true;
  // Closes at once if the windows are ready. Otherwise the request stays pending and is tried
  // again each frame.
  EachFrame();
}

void TutorialPanelWindowLogic::EachFrame() {
  if (!pendingContinue || !WindowManager::Current() || !WindowManager::Current()->IsReady()) return;
  pendingContinue = false;
  // Names the base class, so a subclass's ExitButton, such as the one that waits for a character
  // to leave, is bypassed.
  QuorvaneWindowLogic::ExitButton();
}

void TutorialPanelWindowLogic::ResetTutorialButton() {
  const auto* view = Object().Find<UITutorialViewConfigurator>();
  if (view && view->GetTutorialButton()) view->GetTutorialButton()->Reset();
}

void TutorialPanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  // A request left from an earlier showing would otherwise close the popup as soon as it opens.
  pendingContinue = false;
  QuorvaneWindowLogic::WindowPreShow(window, forward);
}

void TutorialPanelWindowLogic::WindowPreHide(Window& window, bool forward) {
  // Put the lifted button back here, so that it returns to its window however the popup is closed.
  ResetTutorialButton();
  if (auto* view = Object().Find<UITutorialViewConfigurator>()) MoveItemToDestination(*view);
  QuorvaneWindowLogic::WindowPreHide(window, forward);
}

void TutorialPanelWindowLogic::MoveItemToDestination(UITutorialViewConfigurator& view) {
  if (!view.itemTransform) return;
  if (auto* gift = view.itemTransform->FindInTree<RewardUIController>()) gift->MoveItemToDestination();
}

}  // namespace qv
