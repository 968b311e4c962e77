/*
 * Shows a text at a position or over an object, and measures it to keep it on the screen. If there
 * is both a board camera and a hud camera, a position over an object is converted from one view to
 * the other, so the cameras have to be set before that. The overloads of EnableLabel all end in
 * the one that takes a position. The digit variant overrides text, colour, offset and size, so the
 * shared code also works for sprites.
 */
#include "rendering/labels/FloatingLabel.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Label.h"
#include "platform/text/TextRenderer.h"

namespace qv {

namespace {

// Returns the x coordinates of the left and right edge of the camera's view at this depth.
vec2 Edges(const Camera& camera, float depth) {
  return {camera.ViewportToWorld({0, 0, depth}).x, camera.ViewportToWorld({1, 0, depth}).x};
}

float Length(vec2 edges) { return edges.y - edges.x; }

}  // namespace

void FloatingLabel::Describe(ClassDescription& is) {
  is.Named("FloatingLabel");
  is.Field("targetOffset", &FloatingLabel::targetOffset);
}

void FloatingLabel::SetCameras(Camera* board, Camera* hud) {
  camera3D = board;
  hudCamera = hud;
}

// ---- Showing the label ----

void FloatingLabel::EnableLabel(const std::string& text, const SceneObject& target) {
  vec3 place = target.Place().Position() + OffsetFor(text);
  if (camera3D && hudCamera) {
    // Only x and y come from the board's view. The depth is the label's own distance from the hud
    // camera, so the label stays in its plane.
    const float depth = hudCamera->WorldToViewport(Place().Position()).z;
    place = hudCamera->ViewportToWorld({vec2(camera3D->WorldToViewport(place)), depth});
  }
  EnableLabel(text, place);
}

void FloatingLabel::EnableLabel(const std::string& text, Color color, const SceneObject& target) {
  SetColor(color);
  EnableLabel(text, target);
}

void FloatingLabel::EnableLabel(const std::string& text, vec3 uiPosition) {
  SetText(text);
  Place().SetPosition(uiPosition);
  Object().SetActive(true);
}

// ---- Size and position ----

float FloatingLabel::UnitOfBoard() const {
  if (!camera3D || !hudCamera) return 1;
  const float depth = hudCamera->WorldToViewport(Place().Position()).z;
  // The ratio of the visible widths converts board units: if the hud camera sees 1080 units and
  // the board camera 9, one board unit is 120.
  return Length(Edges(*hudCamera, depth)) / Length(Edges(*camera3D, 0));
}

Rect FloatingLabel::Area(float space) const {
  // The space is added on both sides. A text 2 wide at scale 1.5, with space 0.5 and a unit of 1,
  // covers 2 * 1.5 + 2 * 0.5 = 4.
  const vec2 size = TextSize() * vec2(Place().Scale()) + vec2(2 * space * UnitOfBoard(), 0);
  return {vec2(Place().Position()) - size / 2.0f, size};
}

void FloatingLabel::KeepOnScreen(float margin) {
  if (!SeenBy()) return;
  vec3 place = Place().Position();
  const vec2 screen = Edges(*SeenBy(), SeenBy()->WorldToViewport(place).z);
  const float width = Area(margin).size.x;
  // The position is the centre, so it keeps half the width from each edge: a view from -5 to 5 and
  // a width of 4 allow -3 to 3. A label wider than the view isn't moved, because the limits for
  // clamp would be reversed.
  if (width < Length(screen)) place.x = std::clamp(place.x, screen.x + width / 2, screen.y - width / 2);
  Place().SetPosition(place);
}

// ---- Text ----

TextLook* FloatingLabel::Text() const {
  // Searches with Search::ALL, because EnableLabel sets the text before it activates the object.
  if (auto* label = Object().FindInTree<Label>(Search::ALL)) return label;
  return Object().FindInTree<TextRenderer>(Search::ALL);
}

Color* FloatingLabel::TextColor() const {
  // Uses the same order of search as Text, so that text and colour belong to the same component.
  if (auto* label = Object().FindInTree<Label>(Search::ALL)) return &label->color;
  auto* text = Object().FindInTree<TextRenderer>(Search::ALL);
  return text ? &text->color : nullptr;
}

vec2 FloatingLabel::TextSize() const {
  if (const auto* label = Object().FindInTree<Label>(Search::ALL)) return label->PreferredSize();
  const auto* text = Object().FindInTree<TextRenderer>(Search::ALL);
  return text ? text->LocalArea().size : vec2(0);
}

void FloatingLabel::SetText(const std::string& text) {
  if (TextLook* look = Text()) look->text = text;
}

void FloatingLabel::SetColor(Color color) {
  if (Color* own = TextColor()) *own = color;
}

// ---- Digit sprites ----

void QVFloatingLabel::Describe(ClassDescription& is) {
  is.Extends<FloatingLabel>();
  is.Named("QVFloatingLabel");
  is.Field("levelNumbers", &QVFloatingLabel::levelNumbers);
  is.Field("myDigits", &QVFloatingLabel::myDigits);
}

void QVFloatingLabel::SetText(const std::string& text) {
  FloatingLabel::SetText(text);
  for (std::size_t i = 0; i < myDigits.size(); ++i) {
    // A text that is too long shows no digits at all instead of a wrong number. With three
    // sprites, "42" fills two and empties the third, while "1234" empties all three.
    const bool isShown = i < text.size() && text.size() <= myDigits.size();
    // A character below '0', such as '+', wraps to a very large index and so leaves its sprite
    // empty.
    const auto digit = isShown ? static_cast<std::size_t>(text[i] - '0') : levelNumbers.size();
    myDigits[i]->sprite = digit < levelNumbers.size() ? levelNumbers[digit] : nullptr;
  }
}

void QVFloatingLabel::SetColor(Color color) {
  FloatingLabel::SetColor(color);
  for (const Ref<SpriteRenderer>& digit : myDigits) digit->color = color;
}

// Centres numbers that have fewer digits than there are sprites.
vec3 QVFloatingLabel::OffsetFor(const std::string& text) const {
  constexpr float HALF_A_DIGIT = 0.09f;
  // This check also keeps the unsigned subtraction below from wrapping. With three sprites, the
  // text "7" is moved to the right by 0.09 * 2 = 0.18.
  if (text.size() >= myDigits.size()) return targetOffset;
  return targetOffset + vec3(HALF_A_DIGIT * static_cast<float>(myDigits.size() - text.size()), 0, 0);
}

vec2 QVFloatingLabel::TextSize() const {
  vec2 size = FloatingLabel::TextSize();
  for (const Ref<SpriteRenderer>& digit : myDigits) {
    if (!digit->sprite) continue;
    // Widths add up, while the height is that of the tallest part. The digit's local scale is
    // applied here because Area only knows the scale of the label itself.
    const vec2 own = digit->LocalArea().size * vec2(digit->Place().LocalScale());
    size = {size.x + own.x, std::max(size.y, own.y)};
  }
  return size;
}

}  // namespace qv
