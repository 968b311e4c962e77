#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// Birds that attack KR6, alternating between those in the air and those on the ground.
class PeckersKR6Controller : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { Start(Enter()); }
  void WhenDestroyed() override;

  // Called at the end of the birds' animations.
  void EndedPeckers() { Start(Enter()); }

  Ref<ActorLoader> downPeckersLoader, upPeckersLoader;
  float delayBetweenAnims = 4;  // maximum delay in seconds; the minimum is half of it
  std::string moveAudioEvent = "DrennosLayout_KR6_Moving";

 private:
  Routine Enter();

  bool upPeckersEntered = false;
};

}  // namespace qv
