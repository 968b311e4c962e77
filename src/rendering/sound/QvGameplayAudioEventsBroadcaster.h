#pragma once

#include "platform/object/Component.h"

namespace qv {

// Asks for the sounds of what happens in a level and belongs to no single tile, and for the click of buttons.
class QvGameplayAudioEventsBroadcaster : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
};

}  // namespace qv
