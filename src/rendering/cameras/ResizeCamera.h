#pragma once

#include <optional>
#include <vector>

#include "data/layout/BoardInfo.h"
#include "levelflow/BoardCameras.h"
#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Board;
class Camera;
class MegaBoardLevel;

// Fits the board cameras to the window when another board becomes active or the window is resized.
//
// A board of maximum size fills the width of a portrait window or the height of a landscape window. Boards
// can define corrections for each aspect ratio. If the board doesn't fit into the area that the UI leaves
// free, it is centred in that area and, if necessary, scaled down.
//
// If a board is larger than the screen, only one part of it is playable at a time: the board's window (see
// MegaBoardLevel). The cameras then fit and follow the board's window, and draw only a little beyond it.
class ResizeCamera : public Component, public BoardCameras {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<Camera>> myCameras;
  float distanceBetweenPieces = 1.008f;
  // Height of the UI at the top and bottom of the window, in canvas units. The canvas has the window's aspect
  // ratio and at least canvasSize.
  float coveredAbove = 0;
  float coveredBelow = 0;
  // Height of the UI at the top and bottom of a window that is wide enough to show most of the UI beside the
  // board.
  float coveredWhenWide = 0;
  vec2 canvasSize{540, 960};
  // Space to keep free around the board for its outline and glow, in cells.
  float margin = 0;
  // Width in cells of the strip of a large board that is visible beyond the board's window.
  float glimpse = 0.5f;
  // Width in cells of the rod that marks the end of this strip. The rod is only drawn if there is enough
  // space.
  float rod = 0.2f;
  // Fits the board as if the window had 640 x 1136 pixels (1136 x 640 in landscape).
  bool forceFixedSize = false;

  void WhenCreated() override;
  void EachLateFrame() override;

  // Fits all cameras in the next frame.
  void Resize();

 private:
  // A camera's view: half of its height, and its centre relative to the board's first cell.
  struct View {
    float size;
    vec2 place;
  };

  void HandleOnLockCamera(Board& board);
  void HandleOnReleaseCamera(Board& board);
  Routine ResizeAll();

  void Fit(Camera& camera) const;
  View FitPortrait(vec2 pixels) const;
  View FitLandscape(vec2 pixels) const;
  View FitIntoFreeArea(View view, vec2 pixels) const;
  View CutToWindow(View view, Camera& camera) const;
  AspectRatiosConf Correction(vec2 pixels) const;

  int rows = 0;
  int columns = 0;
  std::vector<AspectRatiosConf> confs;
  Ref<MegaBoardLevel> megaBoard;
  vec2 whole{0, 0};  // columns and rows of the board
  // Equal to `glimpse` on each axis on which the board is larger than the board's window, otherwise 0.
  vec2 beyond{0, 0};
  vec2 followed{0, 0};  // position of the board's window when the cameras were last placed
  RoutineRef resizing;
};

}  // namespace qv
