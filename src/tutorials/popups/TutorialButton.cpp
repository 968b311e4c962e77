/*
 * Lifts a button out of its window to another parent and puts it back later. ApplyChange leaves a
 * placeholder with the button's old sibling index, rect and scale, EachLateFrame copies its size
 * and position to the button, and Reset restores the button from it. A set placeholder is what
 * marks the button as lifted.
 */
#include "tutorials/popups/TutorialButton.h"

#include "core/GameNames.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/SizeFitter.h"
#include "platform/object/World.h"

namespace qv {

void TutorialButton::Describe(ClassDescription& is) {
  is.Named("TutorialButton");
  is.Field("buttonId", &TutorialButton::buttonId);
  is.Field("handPoint", &TutorialButton::handPoint);
}

void TutorialButton::WhenCreated() { Object().tag = GameNames::TAG_TUTORIAL_BUTTON; }

void TutorialButton::WhenStarted() {
  if (!buttonId.empty()) OnShowTutorialButton(*this);
}

TutorialButton* TutorialButton::Find(const std::string& buttonId, int index) {
  // The index is lowered only when the id matches, so index 1 skips the first match and returns
  // the second.
  for (TutorialButton* button : World::Current().FindAll<TutorialButton>())
    if (button->buttonId == buttonId && index-- == 0) return button;
  return nullptr;
}

bool TutorialButton::ApplyChange(SceneObject& newParent, std::function<void()> actionOnClick) {
  // A button that is still lifted goes home first, or the new placeholder would be made under the
  // overlay's parent.
  Reset();
  Button* button = Object().Find<Button>();
  if (!button || !button->interactable) return false;
  click = button->onClick.Subscribe(this, [this, actionOnClick] {
    actionOnClick();
    Reset();
  });
  // Layouts from the button up to the root are switched off, so that they don't rearrange the
  // window around the change. Only enabled ones are stored, so Reset doesn't switch on one that
  // was already off.
  for (SceneObject* object = &Object(); object; object = object->Parent())
    for (Component* part : object->Components())
      if (part->IsEnabled() && (dynamic_cast<LayoutGroup*>(part) || dynamic_cast<SizeFitter*>(part)))
        layouts.push_back(part);
  for (const Ref<Component>& layout : layouts) layout->SetEnabled(false);

  placeholder = GetWorld().NewObject("Lifted", Object().Parent());
  placeholder->SetSiblingIndex(Object().SiblingIndex());
  placeholder->MakeRect().CopyFrom(*Object().Rect());
  placeholder->Place().SetLocalScale(Place().LocalScale());
  Object().SetParent(&newParent);
  return true;
}

// Follows the placeholder, which moves when the window is resized.
void TutorialButton::EachLateFrame() {
  if (!placeholder) return;
  Object().Rect()->SetSize(placeholder->Rect()->Size());
  Place().SetPosition(placeholder->Place().Position());
}

void TutorialButton::Reset() {
  click.End();
  for (const Ref<Component>& layout : std::exchange(layouts, {}))
    if (layout) layout->SetEnabled(true);
  if (!placeholder) return;
  Object().SetParent(placeholder->Parent(), false);
  Object().SetSiblingIndex(placeholder->SiblingIndex());
  Object().Rect()->CopyFrom(*placeholder->Rect());
  Place().SetLocalScale(placeholder->Place().LocalScale());
  // Clears the reference as well, so a second Reset stops early and IsOrphaned doesn't take the
  // button for a lifted one.
  std::exchange(placeholder, nullptr)->DestroyNow();
}

}  // namespace qv
