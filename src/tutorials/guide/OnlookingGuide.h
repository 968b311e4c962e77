#pragma once

#include "platform/object/Component.h"

namespace qv {

// The guide's place in a level's scenery. He leaves it for as long as he is needed in a lesson.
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
