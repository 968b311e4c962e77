#pragma once

#include <memory>

#include "platform/draw/Texture.h"
#include "ui/windows/Window.h"

namespace qv {

class CanvasGroup;
class Image;

// Shows a picture of the screen behind a popup. It is captured before the popup opens.
class PopupWindowView : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // If `effect` is null, the image becomes transparent but stays enabled.
  void Init(const Texture* effect);
  void SetBackground(const Texture& texture);

  Ref<Image> backgroundEffectImage;
  // The picture and the dark overlay on top of it. Stays visible for a moment after the popup has closed.
  Ref<CanvasGroup> backdrop;
  // The character who speaks in the popup. Stays visible just as long, because they may also speak in the
  // next popup.
  Ref<CanvasGroup> speaker;
};

// A window that opens on top of the current one and of other popups.
class PopupWindow : public Window {
 public:
  using Window::Window;

  bool CanBeDismissed() const { return Data().canBeDismissed; }
  bool CanBeShownInWindow(WindowId host) const;

  // Sets the background, which is kept until the popup is hidden.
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
