#pragma once

#include "platform/object/Component.h"

namespace qv {

// Marks an effect that celebrates the last match of a level. While it plays,
// Match3Logic::CheckLastMatchEffectLaunched does not end the level.
class LastMatchEffectController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Set by the effect's animation.
  bool launched = false;
};

}  // namespace qv
