/*
 * Builds a tutorial popup from one configuration struct, and keeps its hand and lifted button up
 * to date while it is open. Configure stores a copy of the struct and sets up the text and the
 * hand; WhenStarted then adds the item and, if asked, lifts the button, so the configuration has
 * to arrive before the start. Each frame the hand follows the lifted button, and the popup closes
 * if that button is orphaned. The flag helperHandPlaying is shared by the code that shows, moves,
 * pauses and hides the hand.
 */
#include "tutorials/popups/UITutorialViewConfigurator.h"

#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "tutorials/popups/TutorialButton.h"
#include "tutorials/popups/TutorialPanelWindowLogic.h"
#include "ui/layout/WideRect.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Parts are optional: a popup layout that lacks one simply leaves its reference empty.
void ShowPart(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->SetActive(isShown);
}

}  // namespace

// Projects with the camera of the window canvas. The offset is added to the world position before
// the projection.
vec3 ViewportPointInWindows(const SceneObject& object, vec2 offset) {
  const Camera& camera = WindowManager::Instance()->GetCanvas()->ViewedBy();
  return camera.WorldToViewport(object.Place().Position() + vec3(offset, 0));
}

void UITutorialViewConfigurator::Describe(ClassDescription& is) {
  is.Named("UITutorialViewConfigurator");
  is.Field("tutorialText", &UITutorialViewConfigurator::tutorialText);
  is.Field("tutorialTextPanel", &UITutorialViewConfigurator::tutorialTextPanel);
  is.Field("continueButton", &UITutorialViewConfigurator::continueButton);
  is.Field("shade", &UITutorialViewConfigurator::shade);
  is.Field("handPlaceholder", &UITutorialViewConfigurator::handPlaceholder);
  is.Field("handGameObject", &UITutorialViewConfigurator::handGameObject);
  is.Field("handContent", &UITutorialViewConfigurator::handContent);
  is.Field("handHoleImage", &UITutorialViewConfigurator::handHoleImage);
  is.Field("longHole", &UITutorialViewConfigurator::longHole);
  is.Field("itemTransform", &UITutorialViewConfigurator::itemTransform);
  is.Field("fillForButtonsContent", &UITutorialViewConfigurator::fillForButtonsContent);
  is.Field("handStopAfterTouch", &UITutorialViewConfigurator::handStopAfterTouch);
  is.Field("handAutoStartTime", &UITutorialViewConfigurator::handAutoStartTime);
  is.Method("AutoStopHelperHand", &UITutorialViewConfigurator::AutoStopHelperHand);
  is.Method("LoadItem", &UITutorialViewConfigurator::LoadItem);
  is.Method("ClosePopup", &UITutorialViewConfigurator::ClosePopup);
}

void UITutorialViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  // If the first parameter is missing or has another type, the default configuration stays, which
  // has no item, no hand and no button.
  if (const auto* wanted = configuration.Find<UITutorialViewConfiguration>(0)) Configure(*wanted);
}

void UITutorialViewConfigurator::Configure(const UITutorialViewConfiguration& wanted) {
  // Keep a copy, because WhenStarted, EachFrame and ActivateTutorialButton read it long after this
  // call.
  shown = wanted;
  // No text at all leaves the label as laid out, while an empty key hides the label and its panel.
  if (shown.text) ShowText(*shown.text);
  if (!shown.hasContinueButton) ShowPart(continueButton, false);
  if (shown.hasHoleOrHandHelper) {
    ShowHandHelper(shown.handViewportPosition, shown.hideHand, shown.hideHole, shown.handHoleFactorScale,
                   shown.handRotation);
    // The fingertip shift is added to the current position, so configuring the same popup twice
    // would shift the hand twice.
    if (handContent)
      handContent->Rect()->SetAnchoredPosition(handContent->Rect()->AnchoredPosition() + shown.fingertip);
  }
  // The container stays hidden until ActivateTutorialButton is called from elsewhere.
  if (!shown.tutorialButtonId.empty() && !shown.activateTutorialButtonOnInit)
    ShowPart(fillForButtonsContent, false);
}

void UITutorialViewConfigurator::ShowText(const std::string& key) {
  if (!tutorialText) return;
  if (!key.empty()) Localize::Show(tutorialText, key);
  tutorialText->SetEnabled(!key.empty());
  ShowPart(tutorialTextPanel, !key.empty());
}

void UITutorialViewConfigurator::WhenStarted() {
  LoadItem();
  if (!shown.tutorialButtonId.empty() && shown.activateTutorialButtonOnInit) ActivateTutorialButton();
}

void UITutorialViewConfigurator::EachFrame() {
  if (tutorialButton && tutorialButton->IsOrphaned()) {
    // Clear the reference before resetting the button, so that the following frames neither move
    // the hand to it nor close the popup again.
    std::exchange(tutorialButton, nullptr)->Reset();
    return ClosePopup();
  }
  // The button may move, for example with a scrolling or animated screen, so the hand's position
  // is worked out anew every frame.
  if (tutorialButton && helperHandPlaying && shown.tutorialButton_hasHandHelper)
    MoveHandHelper(GetTutorialButtonHandViewportPosition(tutorialButton.Get()));
}

// ---- The hand ----

void UITutorialViewConfigurator::ShowHandHelper(vec3 handViewportPosition, bool hideHand, bool hideHole,
                                                vec2 handHoleFactorScale, float rotation) {
  MoveHandHelper(handViewportPosition);
  ShowPart(handPlaceholder, true);
  // Without a placeholder there is nothing to move, so the hand doesn't count as playing and the
  // per-frame and timed code leaves it alone.
  helperHandPlaying = static_cast<bool>(handPlaceholder);
  ShowPart(handGameObject, !hideHand);
  ShowPart(handHoleImage, !hideHole);
  // The plain shade and the overlay with the hole replace each other. If the hole is wanted but
  // its image is missing, the shade is shown, so the screen is still darkened.
  ShowPart(shade, hideHole || !handHoleImage);
  if (!hideHole) ScaleHandHole(handHoleFactorScale);
  SetZRotationHandContent(rotation);
}

// Both anchors get the same point, which pins the placeholder there: (0.5, 0.5) is the middle of
// its parent. The depth is dropped.
void UITutorialViewConfigurator::MoveHandHelper(vec3 handViewportPosition) {
  if (handPlaceholder)
    handPlaceholder->Rect()->SetAnchors(vec2(handViewportPosition), vec2(handViewportPosition));
}

void UITutorialViewConfigurator::HideHandHelper() {
  // Clearing the flag also keeps a waiting ShowHandAgain from bringing the hand back.
  helperHandPlaying = false;
  for (const Ref<SceneObject>& part : {handPlaceholder, handGameObject, handHoleImage}) ShowPart(part, false);
  ShowPart(shade, true);
}

void UITutorialViewConfigurator::ScaleHandHole(vec2 scaleFactor) {
  if (!handHoleImage) return;
  // An even factor scales the whole object. The factor multiplies the current scale, so two calls
  // with (2, 2) give four times the original size.
  if (scaleFactor.x == scaleFactor.y) {
    handHoleImage->Place().SetLocalScale(handHoleImage->Place().LocalScale() * vec3(scaleFactor, 1));
    return;
  }
  // Scaling the sprite unevenly would distort its corners, so use a different one and resize it.
  handHoleImage->Find<Image>()->sprite = longHole;
  // With a size of 100 by 100, a factor of (2, 1) gives 200 by 100. The local scale is left alone
  // here.
  handHoleImage->Rect()->SetSizeDelta(handHoleImage->Rect()->SizeDelta() * scaleFactor);
  if (auto* whenWide = handHoleImage->Find<WideRect>()) whenWide->size *= scaleFactor;
}

// Sets the angle around z and keeps the other two. Unlike the hole's scale, the rotation is
// absolute, so repeated calls don't add up.
void UITutorialViewConfigurator::SetZRotationHandContent(float rotation) {
  if (handContent) handContent->Place().SetLocalAngles({vec2(handContent->Place().LocalAngles()), rotation});
}

void UITutorialViewConfigurator::AutoStopHelperHand() {
  // The active check ignores further touches while the hand is already hidden, so they don't start
  // more timers.
  if (!handStopAfterTouch || !helperHandPlaying || !handGameObject || !handGameObject->IsActiveItself())
    return;
  handGameObject->SetActive(false);
  // With a time of 0 or less the hand stays hidden until ShowHandHelper is called again. The hole
  // is not affected.
  if (handAutoStartTime > 0) Start(ShowHandAgain());
}

Routine UITutorialViewConfigurator::ShowHandAgain() {
  co_await RealSeconds(handAutoStartTime);
  // The helper may have been stopped during the wait, in which case the hand must stay hidden.
  if (helperHandPlaying) ShowPart(handGameObject, true);
}

// ---- The lifted button ----

void UITutorialViewConfigurator::ActivateTutorialButton() {
  if (shown.tutorialButtonId.empty() || !fillForButtonsContent) return ClosePopup();
  fillForButtonsContent->SetActive(true);
  TutorialButton* button = TutorialButton::Find(shown.tutorialButtonId, shown.tutorialButtonIdIndex);
  // The callback holds a Ref instead of a plain pointer, because the button may call it after the
  // popup has been destroyed.
  const auto close = [self = Ref<UITutorialViewConfigurator>(this)] {
    if (self) self->ClosePopup();
  };
  if (!button || !button->ApplyChange(*fillForButtonsContent, close)) {
    LogWarning("A tutorial needs the button {}, but it is missing or cannot be pressed",
               shown.tutorialButtonId);
    fillForButtonsContent->SetActive(false);
    return ClosePopup();
  }
  // Stored only after the change was applied, so EachFrame never watches or resets a button that
  // wasn't lifted.
  tutorialButton = button;
  // The hole is hidden, so the shade stays visible and the scale of (1, 1) is not applied.
  if (shown.tutorialButton_hasHandHelper)
    ShowHandHelper(GetTutorialButtonHandViewportPosition(button), false, true, {1, 1},
                   shown.tutorialButton_handRotation);
  // This overrides hasContinueButton: the continue button appears exactly when the player may go
  // on without pressing the lifted button.
  ShowPart(continueButton, shown.tutorialButtonIgnoreButtonAction);
}

vec3 UITutorialViewConfigurator::GetTutorialButtonHandViewportPosition(const TutorialButton* button) const {
  if (!button) return vec3(0);
  // A hand point on the button takes precedence, and the configured offset is then ignored.
  if (button->handPoint) return ViewportPointInWindows(*button->handPoint);
  return ViewportPointInWindows(button->Object()) + vec3(shown.tutorialButton_handOffsetPosition, 0);
}

void UITutorialViewConfigurator::HideFillForButtons() {
  // Only the image is switched off. The container stays active, and with it whatever it holds.
  if (auto* fill = fillForButtonsContent ? fillForButtonsContent->Find<Image>() : nullptr)
    fill->SetEnabled(false);
}

// ---- Contents and closing ----

void UITutorialViewConfigurator::LoadItem() {
  const auto& [name, bundle] = shown.itemBundle;
  const SceneObject* original =
      name.empty() || bundle.empty() || !itemTransform ? nullptr : FindTemplate(name);
  // An item that is already there is kept, so calling this again doesn't add a second one.
  if (!original || itemTransform->ChildCount() > 0) return;
  SceneObject& item = GetWorld().Instantiate(*original, itemTransform.Get());
  item.name = original->name;
  // Drop the template's own placement, so the item sits at the origin of itemTransform in that
  // parent's scale.
  item.Place().SetLocalPosition(vec3(0));
  item.Place().SetLocalScale(vec3(1));
}

TutorialPanelWindowLogic* UITutorialViewConfigurator::GetTutorialPanelWindowLogic() const {
  return Object().Find<TutorialPanelWindowLogic>();
}

// Leaves through the window logic if there is one, and otherwise closes the window by its id. The
// hand is hidden first, which also cancels its return.
void UITutorialViewConfigurator::ClosePopup() {
  HideHandHelper();
  if (TutorialPanelWindowLogic* logic = GetTutorialPanelWindowLogic())
    logic->ExitButton();
  else if (GetWindow())
    WindowManager::Instance()->ClosePopup(GetWindow()->Id());
}

}  // namespace qv
