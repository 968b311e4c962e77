#pragma once

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

// Designers number what is drawn when by a queue, in which the scenery stands at 3000.
constexpr int OrderOfRenderQueue(int queue) { return queue - 3000; }

// Draws everything on and below its object at one place of the queue: for what has to hide something else, as
// the sand does the worm.
class InvisibilityMaskAssistant : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  int customRenderQueue = 2550;
};

// Gives everything on and below its object that has no material the one of the map: so a puppet or a plain
// sprite is scanned into view with the rest, and fades in the distance.
class MapMaterial : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  MaterialLink material;
};

}  // namespace qv
