#pragma once

#include "platform/object/Component.h"

namespace qv {

// Marks the object from which sounds in space are heard, such as a map's camera, while it is enabled.
class AudioListenerForSonaru : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override;
};

// Carries the game's ear, which outlives every scene, to the marker.
class MoveToSonaruAudioListenerPosition : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<AudioListenerForSonaru> sonaruAudioListener;

  void EachFrame() override;
};

}  // namespace qv
