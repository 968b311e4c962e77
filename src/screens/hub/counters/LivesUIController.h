#pragma once

#include "platform/object/Component.h"

namespace qv {

class Button;
class Label;

// The lives counter at the top of the hub's window. Shows the number of lives and the time until the next
// one, or how long lives are still unlimited.
class LivesUIController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override { UpdateLivesCounter(); }

  void UpdateLivesCounter();
  // Requests the offer of more lives.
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
