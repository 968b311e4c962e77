#pragma once

#include "platform/object/Component.h"

namespace qv {

class Camera;

// The cameras of the scenery around a level's boards, for those who turn points of the screen into places in
// it. All but the foreground's may be missing. BaseLayout in src/scene is the whole of it.
class LayoutCameras : public Component {
 public:
  // ---- Behind the board, in the order in which they draw ----
  Ref<Camera> backgroundCamera;
  Ref<Camera> foregroundCamera;
  Ref<Camera> middlegroundCamera;
  // ---- In front of it ----
  Ref<Camera> firstPlaneCamera;
  Ref<Camera> secondPlaneCamera;
};

}  // namespace qv
