#pragma once

#include "rendering/tiles/QVTileGraphicController.h"

namespace qv {

// Draws a mission tile as the item that the mission is looking for. If the current planet has no graphics for
// this item, the template's default is used.
class MissionTileGraphicController : public QVTileGraphicController {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
