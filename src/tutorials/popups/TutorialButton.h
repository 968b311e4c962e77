#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Marks a button that a tutorial can lift out of its window and above the dark overlay, so that the player
// presses the real button.
class TutorialButton : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a button with an id becomes visible for the first time.
  inline static Event<TutorialButton&> OnShowTutorialButton;

  // Returns the active button with this id, or null. If there are several, the index selects one.
  static TutorialButton* Find(const std::string& buttonId, int index = 0);

  void WhenCreated() override;
  void WhenStarted() override;
  void EachLateFrame() override;

  // Moves the button to a new parent. A click runs the button's normal action, then actionOnClick, and then
  // moves the button back. Returns false if the button can't be pressed.
  bool ApplyChange(SceneObject& newParent, std::function<void()> actionOnClick);
  // Puts the button back into its window. Does nothing if it has not been lifted.
  void Reset();
  // Returns whether the button is lifted, but its window has been closed or has hidden it.
  bool IsOrphaned() const {
    return !placeholder.IsUnset() && !(placeholder && placeholder->IsActive() && Object().IsActiveItself());
  }

  std::string buttonId;
  Ref<SceneObject> handPoint;  // where the hand points; defaults to the button's centre

 private:
  Ref<SceneObject> placeholder;  // placeholder for the lifted button in its window
  std::vector<Ref<Component>> layouts;
  Subscription click;
};

}  // namespace qv
