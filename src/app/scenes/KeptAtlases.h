#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Lists the atlases that popups may need at any time in this scene. The list in the loading screen's template
// applies to all scenes. Listed atlases that have been loaded before are preloaded with the scene, so that
// the player does not have to wait for them again.
//
// The list has to be maintained by hand. Most of a popup's images, such as goals, boosters and portraits, are
// only selected when it opens, so they do not appear in its template.
class KeptAtlases : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { Keep(); }

  // Marks the atlases as used in the current scene, so that their memory is not freed. See ResourceUse.
  void Keep() const;

  std::vector<std::string> atlases;
};

}  // namespace qv
