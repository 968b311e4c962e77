#pragma once

#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

// A layout is built like a paper theatre. Its template describes how everything looks on a single plane, the
// stage. One unit on the stage is 100 UI units, and the actors' feet are at height 0. The components in this
// file add the depth and adapt the scenery to the window.

namespace qv {

// The position from which the stage is seen in a window with the default aspect ratio.
inline constexpr vec3 STAGE_CAMERA_POSITION{0, 3.6f, -16};

// Adjusts the cameras below its object to the window, so that the stage has the same scale as the UI and its
// lower edge is at the bottom of the window.
class StageView : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void Fit();
};

// Moves a piece of scenery away from the viewer, and enlarges it so that it appears to have the same size.
class StageFlat : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  float depth = 0;  // distance behind the stage; negative values are in front of it
};

// Keeps a group of objects visible. The group normally stays where it is, below the board. In a window that
// is so wide that the board takes up its full height, the group moves into the space beside the board and is
// scaled to fit. A group that sits on the board is scaled with it instead.
class StageRoom : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class Side { Left, Right, OnBoard };

  void WhenCreated() override;

  Side side = Side::Right;
  float width = 2.7f;     // width of the group's contents, centred on its origin
  float boardWidth = 10;  // width of the board in a wide window
  // Maximum scale in a wide window. The default is what fits at 16:9 with the default width, so that the
  // group stays below the score.
  float largest = 1.31f;
  // Vertical position in a wide window, for objects in the sky. If 0, the group keeps its height.
  float wideHeight = 0;

 private:
  void Arrange();

  vec3 portraitPosition{0, 0, 0};
  vec3 portraitScale{1, 1, 1};
};

const EnumNames& NamesOf(StageRoom::Side);

// Moves its object to another position in wide windows. Use it for objects that move towards the board,
// because the board is beside them in wide windows and above them in all others.
class WideSpot : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  vec3 at{0, 0, 0};

 private:
  void Arrange();

  vec3 portraitPosition{0, 0, 0};
};

}  // namespace qv
