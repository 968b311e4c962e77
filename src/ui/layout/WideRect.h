#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

// Gives an interface object a different rectangle in windows that are wide enough to have space beside the
// board. Whatever is above the board in a portrait window can then be placed next to it.
class WideRect : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Checks whether a window of this size is wide enough to show the interface beside the board.
  static bool HasRoomBeside(vec2 pixels) { return pixels.x >= MIN_LANDSCAPE_ASPECT * pixels.y; }

  // Returns the width of the space on each side of the widest board, as a fraction of the window's height.
  static float RoomBeside(vec2 pixels) { return (pixels.x / pixels.y - MAX_BOARD_ASPECT) / 2; }

  // The minimum width / height at which the rectangle for wide windows is used.
  float landscapeFrom = MIN_LANDSCAPE_ASPECT;

  // ---- The rectangle for wide windows; see InterfaceRect ----
  vec2 anchor{0.5f, 0.5f};
  vec2 spread{0, 0};  // distance between the two anchors, as a fraction of the parent
  vec2 pivot{0.5f, 0.5f};
  vec2 at{0, 0};
  vec2 size{100, 100};
  float growth = 1;              // scale in wide windows
  bool leavesBoardFree = false;  // limit the scale so that the object fits beside the widest board
  bool mirrored = false;         // flipped horizontally in wide windows

  void SetSize(vec2 wideSize);

  void WhenCreated() override;

 private:
  static constexpr float MIN_LANDSCAPE_ASPECT = 1.5f;
  static constexpr float MAX_BOARD_ASPECT = 1.06f;

  struct Place {
    vec2 anchorMin;
    vec2 anchorMax;
    vec2 pivot;
    vec2 at;
    vec2 size;
  };

  bool IsWide() const;
  void Arrange();
  float WideGrowth() const;

  Place portraitRect;
  vec3 portraitScale{1};
};

}  // namespace qv
