#pragma once

#include "platform/object/Component.h"

namespace qv {

// Listens to the whole game for the guide robot's voice on the same object, and tells it when one of its
// comments is due.
class M7VZCues : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void Listen();
};

}  // namespace qv
