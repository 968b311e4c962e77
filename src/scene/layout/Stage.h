#pragma once

#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

// A layout is a paper theatre. Everything in it is written down as it appears on one plane, the stage, where
// a unit is a hundred of the interface's and the actors' feet are at height 0. These make the rest of it.

namespace qv {

// From where the stage is seen in a window of the usual shape.
inline constexpr vec3 STAGE_EYE{0, 3.6f, -16};

// Carries the cameras below it. They see the stage as large as the interface is, with its lower edge at the
// window's, whatever the window's shape.
class StageView : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void Fit();
};

// Moves a piece of scenery into the depth, and makes it so much larger that it looks as it did.
class StageFlat : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  float depth = 0;  // behind the stage; below 0 in front of it
};

// A group that must be seen. It stands where it was put, under the board, until the window is so wide that
// the board takes its whole height: then it moves into the room beside the board, as large as fits there.
// What sits on the board grows with it.
class StageRoom : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class Side { Left, Right, OnBoard };

  void WhenCreated() override;

  Side side = Side::Right;
  float width = 2.7f;     // of what stands in it, around its origin
  float boardWidth = 10;  // what the board takes of a wide window
  // How much it may grow there: as the usual width does at 16:9, so that it stays below the score.
  float largest = 1.31f;
  // Its height in a wide window, for what hangs in the sky; at 0 it keeps its own.
  float wideHeight = 0;

 private:
  void Arrange();

  vec3 uprightPlace{0, 0, 0};
  vec3 uprightScale{1, 1, 1};
};

const EnumNames& NamesOf(StageRoom::Side);

// Gives what goes to the board another place while the window is wide, as the board is beside it then and not
// above.
class WideSpot : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  vec3 at{0, 0, 0};

 private:
  void Arrange();

  vec3 uprightPlace{0, 0, 0};
};

}  // namespace qv
