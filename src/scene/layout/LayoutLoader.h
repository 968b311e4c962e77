#pragma once

#include "levelflow/ILevelScenery.h"
#include "platform/object/Component.h"
#include "scene/layout/SceneTemplate.h"

namespace qv {

class BaseLayout;

// Brings the layout that a level names into its scene, with the level's characters. A level whose layout
// cannot be had plays on the bare one.
class LayoutLoader : public Component, public ILevelScenery {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* EMPTY_WORLD = "EmptyWorld";

  Routine LoadLayout(const Level& level) override;

 private:
  // Null if what was fetched is no layout.
  BaseLayout* SetUp(const std::string& name) const;

  SceneTemplate source;
};

}  // namespace qv
