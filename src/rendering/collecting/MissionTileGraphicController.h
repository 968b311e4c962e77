#pragma once

#include "rendering/tiles/QVTileGraphicController.h"

namespace qv {

// Draws a mission's tile as what the mission is looking for. Where the planet has no such drawing, the one
// that the template names stays.
class MissionTileGraphicController : public QVTileGraphicController {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
