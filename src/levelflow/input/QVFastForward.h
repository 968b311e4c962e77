#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

// Speeds up the free fall, which is the fireworks after a win, while the player touches the screen.
class QVFastForward : public Component {
 public:
  static void Describe(ClassDescription& is);

  float maxSpeed = 2;   // time scale while the screen is touched
  float tweenTime = 1;  // seconds for each change of speed

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  void HandleOnFreeFallFinished();
  void EaseTo(float speed);

  bool isFreeFall = false;
  Tween change;
};

}  // namespace qv
