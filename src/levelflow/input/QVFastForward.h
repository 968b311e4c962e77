#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

// Speeds up the fireworks at the end of a won level while a finger rests on the screen.
class QVFastForward : public Component {
 public:
  static void Describe(ClassDescription& is);

  float maxSpeed = 2;   // how fast the game runs then
  float tweenTime = 1;  // seconds that it takes to get there, and back

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  void HandleOnFreeFallFinished();
  void EaseTo(float speed);

  bool isFreeFall = false;
  Tween change;
};

}  // namespace qv
