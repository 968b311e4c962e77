#pragma once

#include "platform/object/Component.h"

namespace qv {

class Camera;

// The cameras of the scenery around a level's boards. Other classes use them to convert screen positions into
// scenery positions. All except foregroundCamera can be null. BaseLayout in src/scene derives from this
// class.
class LayoutCameras : public Component {
 public:
  // ---- Behind the board, in drawing order ----
  Ref<Camera> backgroundCamera;
  Ref<Camera> foregroundCamera;
  Ref<Camera> middlegroundCamera;
  // ---- In front of the board ----
  Ref<Camera> firstPlaneCamera;
  Ref<Camera> secondPlaneCamera;
};

}  // namespace qv
