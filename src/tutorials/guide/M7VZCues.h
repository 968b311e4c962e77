#pragma once

#include "platform/object/Component.h"

namespace qv {

// Listens for game events, and triggers the matching voice lines of the guide robot on the same object.
class M7VZCues : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void Listen();
};

}  // namespace qv
