#pragma once

#include "platform/object/Component.h"

namespace qv {

// While this component is enabled, 3D sounds are heard from the position of its object, such as a map's
// camera.
class AudioListenerForSonaru : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override;
};

// Moves the game's sound listener, which persists across scenes, to the object with the enabled
// AudioListenerForSonaru.
class MoveToSonaruAudioListenerPosition : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<AudioListenerForSonaru> sonaruAudioListener;

  void EachFrame() override;
};

}  // namespace qv
