#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class DestroyEffect;

// Plays the sounds of the effect on the same object.
class DestroyEffectSound : public Component {
 public:
  static void Describe(ClassDescription& is);

  // One audio event for each step of the effect; an empty one is silent.
  std::vector<std::string> destroyEffectAudioEvents;

  void WhenCreated() override;

 private:
  void HandleOnSFXRequested(DestroyEffect& effect, int step);
};

}  // namespace qv
