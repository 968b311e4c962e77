/*
 * Implements a base widget that follows a scene object and fades, and the panel, image, text, bar
 * and arrow built on it. Setters keep a setting in a field and copy it to the graphic if there is
 * one; Init, where a widget has it, runs them again with the stored values. Fading is shared: Fade
 * asks the virtual Drawings for the graphics, so a new kind of widget has to override Drawings to
 * be faded.
 */
#include "ui/widgets/UIObject.h"

#include "core/objects/CameraOfLayer.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"

namespace qv {

void UIObject::Describe(ClassDescription& is) {
  is.Named("UIObject");
  is.Field("transformToFollow", &UIObject::transformToFollow);
  is.Field("originCamera", &UIObject::originCamera);
  is.Field("fadeTime", &UIObject::fadeTime);
  is.Method("FadeIn", &UIObject::FadeIn);
  is.Method("FadeOut", &UIObject::FadeOut);
}

void UIObject::SetTransformToFollow(SceneObject* followed) {
  transformToFollow = followed;
  // The camera comes from the target's layer at this moment; a later change of layer isn't
  // noticed. Null stops the following and leaves the widget where it is.
  originCamera = followed ? GetCameraLayer(followed->layer) : nullptr;
  // Moves the widget now instead of waiting for the next late frame.
  Follow();
}

void UIObject::Follow() {
  const Canvas* canvas = transformToFollow && originCamera ? Object().FindInParents<Canvas>() : nullptr;
  if (!canvas) return;
  // The position goes from the world to a screen pixel through the target's camera, then to a
  // point on the canvas and back to the world. The zero depth keeps the widget in the plane of the
  // canvas.
  const vec2 pixel = originCamera->WorldToScreen(transformToFollow->Place().Position());
  const vec3 place = canvas->Place().ToWorld({canvas->PointAt(pixel, canvas->Place()), 0});
  // Only set the position if it has changed, because any movement rebuilds the whole canvas.
  if (glm::distance(place, Place().Position()) > 0.0001f) Place().SetPosition(place);
}

void UIObject::Fade(float alpha) {
  // Each graphic gets its own fade to the same alpha. The base class returns no graphics, so
  // nothing happens there.
  for (Graphic* drawing : Drawings()) FadeTo(drawing, alpha, fadeTime);
}

// ---- Panel ----

void UIPanel::Describe(ClassDescription& is) {
  is.Extends<UIObject>();
  is.Named("UIPanel");
  is.Field("backgroundImage", &UIPanel::backgroundImage);
  is.Field("uiImage", &UIPanel::uiImage, ClassDescription::FROM_TREE);
}

void UIPanel::SetBackground(const Sprite* sprite) {
  backgroundImage = sprite;
  if (uiImage) uiImage->sprite = sprite;
}

std::vector<Graphic*> UIPanel::Drawings() const {
  if (!uiImage) return {};
  // The search starts at the object of uiImage, so images elsewhere under the panel don't fade
  // with it.
  const std::vector<Image*> images = uiImage->Object().FindAllInTree<Image>(Search::ALL);
  return {images.begin(), images.end()};
}

// ---- Image ----

void UIImage::Describe(ClassDescription& is) {
  is.Extends<UIObject>();
  is.Named("UIImage");
  is.Field("image", &UIImage::image);
  is.Field("size", &UIImage::size);
  is.Field("uiImage", &UIImage::uiImage, ClassDescription::FROM_TREE);
}

void UIImage::Init() {
  SetImage(image);
  SetSize(size);
}

void UIImage::SetImage(const Sprite* sprite) {
  // Null falls through to the lines below with the stored sprite. When Init passes a null field,
  // the image is therefore disabled.
  if (sprite) image = sprite;
  if (!uiImage) return;
  uiImage->sprite = image;
  uiImage->SetEnabled(image != nullptr);
}

void UIImage::SetSize(vec2 newSize) {
  size = newSize;
  // Resizes the rectangle of the graphic's object, which can be a descendant of the widget.
  if (uiImage) uiImage->Object().MakeRect().SetSize(size);
}

std::vector<Graphic*> UIImage::Drawings() const { return {uiImage.Get()}; }

// ---- Text ----

void UIText::Describe(ClassDescription& is) {
  is.Extends<UIObject>();
  is.Named("UIText");
  is.Field("text", &UIText::text);
  is.Field("textColor", &UIText::textColor);
  is.Field("uiText", &UIText::uiText, ClassDescription::FROM_TREE);
}

void UIText::Init() {
  SetText(text);
  SetColor(textColor);
}

void UIText::SetText(const std::string& newText) {
  text = newText;
  if (uiText) uiText->text = text;
}

void UIText::SetColor(Color color) {
  textColor = color;
  if (uiText) uiText->color = color;
}

std::vector<Graphic*> UIText::Drawings() const { return {uiText.Get()}; }

// ---- Bar ----

void UIBar::Describe(ClassDescription& is) {
  is.Extends<UIObject>();
  is.Named("UIBar");
  is.Field("barImage", &UIBar::barImage);
  is.Field("progressBarImage", &UIBar::progressBarImage);
  is.Field("ammount", &UIBar::ammount);
  is.Field("bar", &UIBar::bar, ClassDescription::FROM_TREE);
  is.Field("progressBar", &UIBar::progressBar);
  is.Field("imageDecorators", &UIBar::imageDecorators);
  is.Field("separators", &UIBar::separators);
}

void UIBar::WhenCreated() {
  const SceneObject* first = bar ? bar->Object().ChildAt(0) : nullptr;
  // An image that is already assigned wins. Without a bar or a first child, progressBar stays
  // null.
  if (!progressBar && first) progressBar = first->FindInTree<Image>(Search::ALL);
}

void UIBar::Init() {
  SetBarImage(barImage);
  SetBarProgressImage(progressBarImage);
  SetProgress(ammount);
}

void UIBar::SetProgress(float progress) {
  ammount = progress;
  // The field changes at once, while the drawn fill moves there evenly over 0.25. Init takes this
  // path too.
  FillTo(progressBar, progress, 0.25f).Ease(Easing::LINEAR);
}

void UIBar::SetBarImage(const Sprite* sprite) {
  barImage = sprite;
  if (bar) bar->sprite = sprite;
}

void UIBar::SetBarProgressImage(const Sprite* sprite) {
  progressBarImage = sprite;
  if (progressBar) progressBar->sprite = sprite;
}

void UIBar::PlaceSeparators(int size) {
  // Size 2 needs one separator and size 3 needs two. Any other size, or a missing progress image,
  // gives zero, which hides them all.
  const int wanted = progressBar && (size == 2 || size == 3) ? size - 1 : 0;
  int number = 0;
  for (const Ref<Image>& separator : separators) {
    if (!separator) continue;
    // Only separators that exist are counted, so an empty entry leaves no gap. Those beyond the
    // wanted number are switched off.
    separator->Object().SetActive(++number <= wanted);
    if (number > wanted) continue;
    // Reached only when wanted is above zero, which implies that progressBar is set.
    const Rect area = progressBar->Object().MakeRect().Local();
    const float fraction = static_cast<float>(number) / static_cast<float>(size);
    // Measured from the left edge of the progress image. With size 3, a corner at -45 and a width
    // of 90, the separators land at -15 and 15.
    separator->Object().MakeRect().SetAnchoredPosition({area.corner.x + area.size.x * fraction, 0});
  }
}

std::vector<Graphic*> UIBar::Drawings() const {
  std::vector<Graphic*> all{bar.Get(), progressBar.Get()};
  // The decorators are listed so that they fade together with the bar.
  for (const Ref<Image>& decorator : imageDecorators) all.push_back(decorator.Get());
  return all;
}

// ---- Arrow ----

void UIArrow::Describe(ClassDescription& is) {
  is.Extends<UIObject>();
  is.Named("UIArrow");
  is.Field("uiImage", &UIArrow::uiImage, ClassDescription::FROM_TREE);
}

void UIArrow::SetArrowRotation(float degrees) {
  // The angle is absolute: two calls with 30 leave the arrow at 30, not 60.
  if (uiImage) uiImage->Place().SetAngles({0, 0, degrees});
}

std::vector<Graphic*> UIArrow::Drawings() const { return {uiImage.Get()}; }

}  // namespace qv
