#pragma once

#include "platform/object/Component.h"

namespace qv {

class Button;
class Label;

// The heart at the top of the hub's window: the lives, with the time until the next one; or how long they are
// unlimited.
class LivesUIController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override { UpdateLivesCounter(); }

  void UpdateLivesCounter();
  // Asks for the offer of more.
  void MoreLivesButton();

  void SetActive(bool active) { Object().SetActive(active); }
  void SetButtonInteractable(bool interactable);

  Ref<SceneObject> livesTransform;
  Ref<Label> livesCounter;
  Ref<Label> livesTimer;
  Ref<SceneObject> unlimitedLivesTransform;
  Ref<Label> unlimitedLivesTimer;
  Ref<Button> livesButton;
};

}  // namespace qv
