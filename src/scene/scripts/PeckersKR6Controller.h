#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// Birds that have a go at KR6, from above and from the ground by turns.
class PeckersKR6Controller : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { Start(Enter()); }
  void WhenDestroyed() override;

  // For the end of the birds' clips.
  void EndedPeckers() { Start(Enter()); }

  Ref<ActorLoader> downPeckersLoader, upPeckersLoader;
  float delayBetweenAnims = 4;  // seconds at most; at least half of them
  std::string moveAudioEvent = "DrennosLayout_KR6_Moving";

 private:
  Routine Enter();

  bool upPeckersEntered = false;
};

}  // namespace qv
