#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Marks a button that a lesson can lift out of its window, above the shade, so that the player presses the
// real thing.
class TutorialButton : public Component {
 public:
  static void Describe(ClassDescription& is);

  // One that has an id comes into view for the first time.
  inline static Event<TutorialButton&> OnShowTutorialButton;

  // The one of this id at this place among the active ones, or null.
  static TutorialButton* Find(const std::string& buttonId, int index = 0);

  void WhenCreated() override;
  void WhenStarted() override;
  void EachLateFrame() override;

  // Lifts it; a click does its own work, then this action, and puts it back. False if it cannot be pressed.
  bool ApplyChange(SceneObject& newParent, std::function<void()> actionOnClick);
  // Puts it back. Harmless if it stands there.
  void Reset();
  // It was lifted, and its window has gone meanwhile, or has withdrawn it.
  bool IsStranded() const {
    return !standIn.IsUnset() && !(standIn && standIn->IsActive() && Object().IsActiveItself());
  }

  std::string buttonId;
  Ref<SceneObject> handPoint;  // where the hand points, if not at its middle

 private:
  Ref<SceneObject> standIn;  // keeps its place in the window
  std::vector<Ref<Component>> layouts;
  Subscription click;
};

}  // namespace qv
