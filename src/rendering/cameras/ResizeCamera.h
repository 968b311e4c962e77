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

// Fits the cameras of the board to the window whenever another board is played or the window changes.
//
// The widest board fills the width of an upright window and the height of a wide one; boards correct that for
// each shape of screen. Where the board would then not lie wholly in the room that the interface leaves to
// it, it is moved to the middle of that room, and made smaller if it must be. Of a board that is larger than
// the screen all this holds for its window, which the cameras follow; they draw little beyond it.
class ResizeCamera : public Component, public BoardCameras {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<Camera>> myCameras;
  float distanceBetweenPieces = 1.008f;
  // What the interface covers at the window's upper and lower edge, in units of a canvas that is at least
  // this wide and high.
  float coveredAbove = 0;
  float coveredBelow = 0;
  // The same for both edges of a window in which the interface stands beside the board.
  float coveredWhenWide = 0;
  vec2 canvasSize{540, 960};
  // What is kept free around the board, in cells: its outline and the light beside it.
  float margin = 0;
  // How much is seen beyond the window of a large board, in cells.
  float glimpse = 0.5f;
  // The rod that ends it, where there is room.
  float rod = 0.2f;
  // Fits as if the window were 640 by 1136 pixels, upright or on its side.
  bool forceFixedSize = false;

  void WhenCreated() override;
  void EachLateFrame() override;

  // Fits all cameras in the next frame.
  void Resize();

 private:
  // What a camera sees: half of its height, and where its middle lies on the board, whose first cell is at 0.
  struct View {
    float size;
    vec2 place;
  };

  void HandleOnLockCamera(Board& board);
  void HandleOnReleaseCamera(Board& board);
  Routine ResizeAll();

  void Fit(Camera& camera) const;
  View FitUpright(vec2 pixels) const;
  View FitWide(vec2 pixels) const;
  View MakeRoom(View view, vec2 pixels) const;
  View CutToWindow(View view, Camera& camera) const;
  AspectRatiosConf Correction(vec2 pixels) const;

  int rows = 0;
  int columns = 0;
  std::vector<AspectRatiosConf> confs;
  Ref<MegaBoardLevel> megaBoard;
  vec2 whole{0, 0};     // the columns and rows of the board
  vec2 beyond{0, 0};    // the glimpse, along each axis on which the board goes on
  vec2 followed{0, 0};  // where the window was when the cameras were placed
  RoutineRef resizing;
};

}  // namespace qv
