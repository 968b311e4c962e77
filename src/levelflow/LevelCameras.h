#pragma once

#include "core/utils/CameraBlend.h"
#include "levelflow/QVGame.h"

// The board lies flat and the scenery has depth. These give the place in the one that is seen at the same
// point of the screen as a place in the other.

namespace qv {

inline vec3 OrtographicToPerspective(vec3 position) {
  const QVGame& game = *QVGame::Instance();
  return MapBetweenCameras(position, *game.ortographicCamera, *game.perspectiveCamera);
}

inline vec3 PerspectiveToOrtographic(vec3 position) {
  const QVGame& game = *QVGame::Instance();
  return MapBetweenCameras(position, *game.perspectiveCamera, *game.ortographicCamera);
}

}  // namespace qv
