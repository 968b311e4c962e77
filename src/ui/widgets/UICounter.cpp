/*
 * Shows a value through a panel, an image, a text, a bar and an arrow, any of which may be
 * missing. Init pushes the configured fields into these widgets; later, UpdateData turns a value
 * and its range into text, progress and separators as renderTypes asks. The setters for
 * background, image, text and progress store the value before passing it on, so the fields hold
 * what was last accepted even without a widget.
 */
#include "ui/widgets/UICounter.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

const EnumNames& NamesOf(UICounter::RenderType) {
  // The names stand in the order of the enumerators, so a new render type needs its name at the
  // same position.
  static const EnumNames names{"None", "Counter", "Bar", "RangedCounter"};
  return names;
}

void UICounter::Describe(ClassDescription& is) {
  is.Extends<UIObject>();
  is.Named("UICounter");
  is.Field("background", &UICounter::background);
  is.Field("image", &UICounter::image);
  is.Field("text", &UICounter::text);
  is.Field("progress", &UICounter::progress);
  is.Field("renderTypes", &UICounter::renderTypes);
  is.Field("uiPanel", &UICounter::uiPanel, ClassDescription::FROM_TREE);
  is.Field("uiImage", &UICounter::uiImage, ClassDescription::FROM_TREE);
  is.Field("uiText", &UICounter::uiText, ClassDescription::FROM_TREE);
  is.Field("uiBar", &UICounter::uiBar, ClassDescription::FROM_TREE);
  is.Field("uiArrow", &UICounter::uiArrow, ClassDescription::FROM_TREE);
}

void UICounter::Init() {
  SetData(background, image, text, progress);
  // Raised last, so listeners find the widgets already filled.
  OnInit(*this);
}

std::vector<UIObject*> UICounter::Parts() const {
  std::vector<UIObject*> parts{uiPanel.Get(), uiImage.Get(), uiText.Get(), uiBar.Get(), uiArrow.Get()};
  // Missing parts are dropped here so that the fades can call each entry without a check.
  std::erase(parts, nullptr);
  return parts;
}

void UICounter::FadeIn() {
  // The counter draws nothing itself, so its own Fade would have no effect. Each part fades over
  // its own fadeTime.
  for (UIObject* part : Parts()) part->FadeIn();
}

void UICounter::FadeOut() {
  for (UIObject* part : Parts()) part->FadeOut();
}

void UICounter::UpdateData(int value, int counterRange) {
  // Types are applied in list order and share one text. With Counter before RangedCounter, value 3
  // and range 10, the text ends as "3/10".
  for (RenderType type : renderTypes) {
    if (type == RenderType::Counter) SetText(ToText(value));
    if (type == RenderType::RangedCounter) SetText(Format("{}/{}", value, counterRange));
    if (type != RenderType::Bar) continue;
    // Value 3 of 10 gives 0.3. A range of zero or less gives 0 instead of a division by zero.
    SetProgress(counterRange > 0 ? static_cast<float>(value) / static_cast<float>(counterRange) : 0);
    PlaceProgressSeparators(counterRange);
  }
}

void UICounter::SetData(const Sprite* newBackground, const Sprite* newImage, const std::string& newText,
                        float newProgress) {
  SetBackground(newBackground);
  SetImage(newImage);
  SetText(newText);
  SetProgress(newProgress);
}

void UICounter::SetBackground(const Sprite* sprite) {
  if (isBlocked) return;
  background = sprite;
  if (uiPanel) uiPanel->SetBackground(sprite);
}

void UICounter::SetImage(const Sprite* sprite) {
  // Null keeps the current picture, whereas SetBackground accepts null and stores it.
  if (isBlocked || !sprite) return;
  image = sprite;
  if (uiImage) uiImage->SetImage(sprite);
}

void UICounter::SetText(const std::string& newText) {
  if (isBlocked) return;
  text = newText;
  if (uiText) uiText->SetText(text);
}

void UICounter::SetProgress(float newProgress) {
  if (isBlocked) return;
  progress = newProgress;
  if (uiBar) uiBar->SetProgress(progress);
}

void UICounter::SetArrowRotation(float degrees) {
  if (!isBlocked && uiArrow) uiArrow->SetArrowRotation(degrees);
}

void UICounter::PlaceProgressSeparators(int counterRange) {
  if (uiBar) uiBar->PlaceSeparators(counterRange);
}

void UICounterFennock::Describe(ClassDescription& is) {
  is.Extends<UICounter>();
  is.Named("UICounterFennock");
  is.Field("pulstateBool", &UICounterFennock::pulstateBool);
  is.Field("animator", &UICounterFennock::animator, ClassDescription::FROM_TREE);
}

void UICounterFennock::Pulsate() {
  // The parameter stays set until Idle clears it.
  if (animator) animator->Set(pulstateBool, true);
}

void UICounterFennock::Idle() {
  if (animator) animator->Set(pulstateBool, false);
}

}  // namespace qv
