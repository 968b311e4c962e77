#pragma once

#include "platform/draw/Camera.h"

namespace qv {

// The first camera that draws this render layer, else the main one.
inline Camera* GetCameraLayer(int layer) {
  for (Camera* camera : Camera::All())
    if (camera->layers >> layer & 1) return camera;
  return Camera::Main();
}

}  // namespace qv
