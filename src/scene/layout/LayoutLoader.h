#pragma once

#include "levelflow/ILevelScenery.h"
#include "platform/object/Component.h"
#include "scene/layout/SceneTemplate.h"

namespace qv {

class BaseLayout;

// Loads the layout and the characters of a level into the scene. If the layout can't be loaded, an empty one
// is used.
class LayoutLoader : public Component, public ILevelScenery {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* EMPTY_WORLD = "EmptyWorld";

  Routine LoadLayout(const Level& level) override;

 private:
  // Creates the layout from the loaded template. Returns null if the template isn't a layout.
  BaseLayout* SetUp(const std::string& name) const;

  SceneTemplate source;
};

}  // namespace qv
