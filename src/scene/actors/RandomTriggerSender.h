#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// Fires an animator trigger at random intervals, so that an idle actor doesn't stand completely still.
class RandomTriggerSender : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Sets the animator and starts to send triggers.
  void Initialize(Animator* animator);

  vec2 randomTime{4, 8};  // minimum and maximum interval, in seconds
  std::string triggerName;
  Ref<Animator> MyAnimator;
  bool autoInit = false;  // start automatically

 private:
  Routine SendNowAndThen();

  RoutineRef sending;
};

}  // namespace qv
