#pragma once

#include "platform/draw/Camera.h"

namespace qv {

// Returns the first camera that renders this layer, or the main camera if there is none.
inline Camera* GetCameraLayer(int layer) {
  for (Camera* camera : Camera::All())
    if (camera->layers >> layer & 1) return camera;
  return Camera::Main();
}

}  // namespace qv
