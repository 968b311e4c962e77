#pragma once

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

// Converts a render queue, as used in the content files, to a renderer's order. The scenery is in queue 3000,
// which is order 0.
constexpr int OrderOfRenderQueue(int queue) { return queue - 3000; }

// Sets the render queue of all renderers on and below its object, so that they can cover others. The sand,
// for example, covers the worm.
class InvisibilityMaskAssistant : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  int customRenderQueue = 2550;
};

// Assigns the map's material to all sprites on and below its object that have none. Puppets and plain sprites
// then appear when the map is revealed (MapHologramEffect), and fade in the distance, like the rest of the
// map.
class MapMaterial : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  MaterialLink material;
};

}  // namespace qv
