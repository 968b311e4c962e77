#pragma once

#include "core/utils/CameraBlend.h"
#include "levelflow/QVGame.h"

namespace qv {

// The camera that draws a render layer in a level, and the one that shows an object, be it on a canvas. Null
// where there is no camera at all.
Camera* GetLevelCamera(int layer);
Camera* CameraShowing(const SceneObject& object);

// The board lies flat and the scenery has depth. These give the place in the one that is seen at the same
// point of the screen as a place in the other.
inline vec3 OrtographicToPerspective(vec3 position) {
  const QVGame& game = *QVGame::Instance();
  return MapBetweenCameras(position, *game.ortographicCamera, *game.perspectiveCamera);
}

inline vec3 PerspectiveToOrtographic(vec3 position) {
  const QVGame& game = *QVGame::Instance();
  return MapBetweenCameras(position, *game.perspectiveCamera, *game.ortographicCamera);
}

}  // namespace qv
