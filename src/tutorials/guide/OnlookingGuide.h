#pragma once

#include "platform/object/Component.h"

namespace qv {

// The guide robot as a spectator in a level's scenery. It is hidden while a tutorial is playing, because the
// guide then appears in the tutorial.
class OnlookingGuide : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { usualScale = Place().LocalScale(); }
  void EachFrame() override;

 private:
  vec3 usualScale{1};
  bool isTeaching = false;
};

}  // namespace qv
