#pragma once

#include <memory>

#include "platform/draw/Texture.h"
#include "ui/windows/Window.h"

namespace qv {

class CanvasGroup;
class Image;

// Shows behind a popup the picture that was taken of the screen before it opened.
class PopupWindowView : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Without a picture the image stays, and shows nothing.
  void Init(const Texture* effect);
  void SetBackground(const Texture& texture);

  Ref<Image> backgroundEffectImage;
  // That picture, and what darkens it: stays in sight for a moment longer than the popup.
  Ref<CanvasGroup> backdrop;
  // Whoever speaks in it: stays as long, as the next popup may be his, too.
  Ref<CanvasGroup> speaker;
};

// A window that opens over the current one, and over other popups.
class PopupWindow : public Window {
 public:
  using Window::Window;

  bool CanBeDismissed() const { return Data().canBeDismissed; }
  bool CanBeShownInWindow(WindowId host) const;

  // Its background, which it keeps until it has hidden.
  void SetRenderedEffect(std::shared_ptr<const Texture> texture) { renderedEffect = std::move(texture); }
  const std::shared_ptr<const Texture>& RenderedEffect() const { return renderedEffect; }
  PopupWindowView* PopupView() const { return popupView.Get(); }

  void UnLoad() override;

 protected:
  void CheckComponents() override;
  void InitComponents() override;
  void TerminateComponents() override;

 private:
  void DestroyRenderedEffect();

  Ref<PopupWindowView> popupView;
  std::shared_ptr<const Texture> renderedEffect;
};

}  // namespace qv
