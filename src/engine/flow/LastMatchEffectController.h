#pragma once

#include "platform/object/Component.h"

namespace qv {

// On an effect that celebrates a level's last match: while it plays,
// Match3Logic::CheckLastMatchEffectLaunched does not end the level.
class LastMatchEffectController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Set by the effect's animation.
  bool launched = false;
};

}  // namespace qv
