#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

// Gives an interface object another place while the window is so wide that there is room beside the board:
// what stands above the board in an upright window stands next to it then.
class WideRect : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Whether a window of this size is so wide that the interface can stand beside the board.
  static bool HasRoomBeside(vec2 pixels) { return pixels.x >= ROOM_BESIDE * pixels.y; }

  // The width of that room on either side of the widest board, for a height of 1.
  static float RoomBeside(vec2 pixels) { return (pixels.x / pixels.y - WIDEST_BOARD) / 2; }

  // The least width, for a height of 1, that is wide enough for it.
  float landscapeFrom = ROOM_BESIDE;

  // ---- Its place in a wide window; see InterfaceRect ----
  vec2 anchor{0.5f, 0.5f};
  vec2 spread{0, 0};  // the part of its parent that it spans from there on, besides its size
  vec2 pivot{0.5f, 0.5f};
  vec2 at{0, 0};
  vec2 size{100, 100};
  float growth = 1;              // how much larger all of it is drawn than upright
  bool leavesBoardFree = false;  // it grows no wider than the room beside the widest board
  bool mirrored = false;         // it looks the other way

  void SetSize(vec2 wideSize);

  void WhenCreated() override;

 private:
  static constexpr float ROOM_BESIDE = 1.5f;
  static constexpr float WIDEST_BOARD = 1.06f;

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

  Place upright;
  vec3 uprightScale{1};
};

}  // namespace qv
