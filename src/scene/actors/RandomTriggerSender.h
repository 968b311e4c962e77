#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// Keeps somebody from standing like a statue: sets off a trigger now and then.
class RandomTriggerSender : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Begins, for this animator.
  void Initialize(Animator* animator);

  vec2 randomTime{4, 8};  // the shortest and the longest pause, in seconds
  std::string triggerName;
  Ref<Animator> MyAnimator;
  bool autoInit = false;  // begins by itself

 private:
  Routine SendNowAndThen();

  RoutineRef sending;
};

}  // namespace qv
