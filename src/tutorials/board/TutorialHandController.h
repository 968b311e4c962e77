#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// How the hand over the board is shown. The names are triggers of its animator.
struct TutorialHandHelperConfig {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> helperHand;
  float distanceHandFromCamera = 5;
  std::string handUpAnimTriggerName = "Up";
  std::string handDownAnimTriggerName = "Down";
  std::string handLeftAnimTriggerName = "Left";
  std::string handRightAnimTriggerName = "Right";
  std::string handSingleAnimTriggerName = "Show";
  std::string handShowAnimTriggerName = "Show";  // while it travels
  float autoStartTime = 5;                       // seconds until it comes back; never if not above 0
};

// The pointing hand, which shows on the board what to do.
class TutorialHandController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A press on it sends it away for a while. The board gets that press all the same.
  bool handStopAfterTouch = false;

  // What it shows: one place to tap, or several to drag over.
  std::vector<vec3> way;

  void WhenCreated() override;
};

}  // namespace qv
