#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// On the loading screen: names the atlases that a popup may want at any moment. Once loaded they count as
// used in every place, so that they are never given back and nobody has to wait for them twice.
class KeptAtlases : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::vector<std::string> atlases;
};

}  // namespace qv
