#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Settings of the hand that points at the board. The names are triggers of its animator.
struct TutorialHandHelperConfig {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> helperHand;
  float distanceHandFromCamera = 5;
  std::string handUpAnimTriggerName = "Up";
  std::string handDownAnimTriggerName = "Down";
  std::string handLeftAnimTriggerName = "Left";
  std::string handRightAnimTriggerName = "Right";
  std::string handSingleAnimTriggerName = "Show";
  std::string handShowAnimTriggerName = "Show";  // used when the hand moves along several cells
  float autoStartTime = 5;  // seconds until a hidden hand returns; 0 or less if it never returns
};

// The pointing hand that shows the player what to do on the board.
class TutorialHandController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // If true, touching the hand hides it for a while. The board receives the touch as well.
  bool handStopAfterTouch = false;

  // The positions that the hand points at: one to tap, or several to drag across.
  std::vector<vec3> way;

  void WhenCreated() override;
};

}  // namespace qv
