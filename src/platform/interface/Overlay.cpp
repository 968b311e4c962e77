/*
 * Creates the shared interface camera when it is first needed, and keeps it across scenes.
 */
#include "platform/interface/Overlay.h"

#include "platform/draw/Camera.h"

namespace qv {

Camera& Overlay::GetCamera() {
  if (camera) return *camera;
  SceneObject& object = world.NewObject("Interface Camera");
  world.KeepAcrossScenes(object);
  camera = object.Add<Camera>();
  camera->orthographic = true;
  camera->depth = 1000;
  // Keeps the picture that is already drawn beneath the canvases.
  camera->clears = false;
  camera->layers = 0;
  return *camera;
}

}  // namespace qv
