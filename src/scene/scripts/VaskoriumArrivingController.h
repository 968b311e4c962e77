#pragma once

#include "platform/object/Component.h"

namespace qv {

class Animator;

// The fortress, which draws nearer as the goals are met; the reactor beside this moves it. When the player
// leaves the won level it has a last word, and then leads back to the hub.
class VaskoriumArrivingController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // For the end of its last clip.
  void ExitCorvathAnimation();

  Ref<Animator> myAnimator;

 private:
  void InitComponent();

  Subscription levelLoaded;
};

}  // namespace qv
