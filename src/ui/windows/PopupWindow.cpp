/*
 * Decides over which windows a popup may open and manages the picture behind it. The popup shares
 * ownership of the picture, while the view's image is only given its address. SetRenderedEffect
 * has to come before InitComponents, which hands the picture to the view; TerminateComponents
 * drops it, so the next showing needs it to be set again.
 */
#include "ui/windows/PopupWindow.h"

#include <algorithm>

#include "core/log/Debugger.h"
#include "platform/describe/Describe.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/screen/Screen.h"

namespace qv {

void PopupWindowView::Describe(ClassDescription& is) {
  is.Named("PopupWindowView");
  is.Field("backgroundEffectImage", &PopupWindowView::backgroundEffectImage);
  is.Field("backdrop", &PopupWindowView::backdrop);
  is.Field("speaker", &PopupWindowView::speaker);
}

void PopupWindowView::WhenCreated() {
  // Hide the picture, because it would be stretched to the new size. The screen behind the popup is visible
  // instead.
  Screen::Main().onResized.Subscribe(this, [this](ivec2) {
    // The image stays transparent until SetBackground makes it opaque again.
    if (backgroundEffectImage) backgroundEffectImage->color.a = 0;
  });
}

void PopupWindowView::Init(const Texture* effect) {
  if (!backgroundEffectImage) return Debugger::LogError(Object().name + " has no image for its background.");
  if (effect) return SetBackground(*effect);
  Debugger::LogDebug("There is no effect to add.");
  backgroundEffectImage->color = {1, 1, 1, 0};
}

void PopupWindowView::SetBackground(const Texture& texture) {
  backgroundEffectImage->SetEnabled(true);
  // Restores the alpha, which a resize or an earlier showing without a picture may have left at 0.
  backgroundEffectImage->color = WHITE;
  backgroundEffectImage->texture = &texture;
}

bool PopupWindow::CanBeShownInWindow(WindowId host) const {
  const std::vector<WindowId>&allowed = Data().allowedWindows, &forbidden = Data().forbiddenWindows;
  // If both lists are empty, the count is 0 and the popup may open over any window.
  if (allowed.empty()) return std::ranges::count(forbidden, host) == 0;
  if (forbidden.empty()) return std::ranges::count(allowed, host) > 0;
  Debugger::LogWarning(Name() +
                       ". A popup can't have allowed windows and forbidden windows at the same time");
  // With both lists filled, the popup is refused everywhere, even over a window that is listed as
  // allowed.
  return false;
}

void PopupWindow::CheckComponents() {
  Window::CheckComponents();
  popupView = Instance()->Find<PopupWindowView>();
  if (popupView) return;
  Debugger::LogInfo(Name() + " hasn't a PopupWindowView component attached to it. Adding one.");
  popupView = Instance()->Add<PopupWindowView>();
}

void PopupWindow::InitComponents() {
  Window::InitComponents();
  // Passes null if no picture was set, which makes the view's image transparent.
  if (popupView) popupView->Init(RenderedEffect().get());
}

void PopupWindow::TerminateComponents() {
  // The picture goes first, while the view is still initialised.
  DestroyRenderedEffect();
  Window::TerminateComponents();
}

void PopupWindow::DestroyRenderedEffect() {
  // The image has to forget the address before the reset, because this may be the last owner and
  // the reset would then destroy the texture.
  if (popupView && popupView->backgroundEffectImage) popupView->backgroundEffectImage->texture = nullptr;
  renderedEffect.reset();
}

void PopupWindow::UnLoad() {
  // The view sits on the instance, which the base class destroys, so the reference is cleared
  // first.
  popupView = nullptr;
  Window::UnLoad();
}

}  // namespace qv
