/*
 * Chooses the camera for a layer or an object, preferring the level's own cameras and falling back
 * on the general lookup by layer.
 */
#include "levelflow/LevelCameras.h"

#include "core/objects/CameraOfLayer.h"
#include "engine/flow/Match3Manager.h"
#include "platform/interface/Canvas.h"

namespace qv {

Camera* GetLevelCamera(int layer) {
  // Both singletons are needed below, so if either is missing, the general lookup decides.
  if (!QVGame::IsInstanceValid() || !Match3Manager::IsInstanceValid()) return GetCameraLayer(layer);
  const QVGame& game = *QVGame::Instance();
  const std::string& name = LayerNames::Render().Name(layer);
  // For these layers, the scenery, the interface or the tutorial provides the only camera.
  if (name == "FirstLayer" || name == "UI" || name == "Tutorials") return GetCameraLayer(layer);
  // Any layer not named here belongs to the middle-ground camera. That one is unset until the
  // scenery has loaded, hence the fallback below.
  const Ref<Camera> camera = name == "BoardTile"                    ? Match3Manager::Instance()->gameCamera
                             : name == "Perspective Background VFX" ? game.perspectiveCamera
                             : name == "Perspective Background VFX Front" ? game.perspectiveFrontLayoutCamera
                                                                          : game.worldMiddleGroundCamera;
  return camera ? camera.Get() : GetCameraLayer(layer);
}

Camera* CameraShowing(const SceneObject& object) {
  // A canvas above the object takes precedence over the object's layer.
  const auto* canvas = object.FindInParents<Canvas>();
  return canvas ? &canvas->ViewedBy() : GetLevelCamera(object.layer);
}

}  // namespace qv
