#pragma once

#include "core/utils/CameraBlend.h"
#include "levelflow/QVGame.h"

namespace qv {

// GetLevelCamera returns the camera that draws a render layer in a level. CameraShowing returns the camera
// that shows an object, including objects on a canvas. Both return null if there is no camera at all.
Camera* GetLevelCamera(int layer);
Camera* CameraShowing(const SceneObject& object);

// The board is drawn by an orthographic camera, the scenery by a perspective one. These functions convert a
// position from one space to the other while keeping its position on the screen.
inline vec3 OrtographicToPerspective(vec3 position) {
  const QVGame& game = *QVGame::Instance();
  return MapBetweenCameras(position, *game.ortographicCamera, *game.perspectiveCamera);
}

inline vec3 PerspectiveToOrtographic(vec3 position) {
  const QVGame& game = *QVGame::Instance();
  return MapBetweenCameras(position, *game.perspectiveCamera, *game.ortographicCamera);
}

}  // namespace qv
