/*
 * Shifts objects so that they keep their place relative to the screen's edges when the window's
 * shape differs from the one they were laid out for. Match3BoardAlign remembers its position at
 * creation and computes each new position from it, at the start and on every event from
 * OrientationListener. AnchorToAScreenCorner works once, at its start, by carrying its offset from
 * a reference object over to a corner of the game camera's view.
 */
#include "rendering/cameras/Match3BoardAlign.h"

#include "board/Board.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"
#include "rendering/cameras/OrientationListener.h"

namespace qv {

const EnumNames& NamesOf(AlignType) {
  static const EnumNames names{"None",  "Center",  "Top",      "Bottom",     "Left",
                               "Right", "TopLeft", "TopRight", "BottomLeft", "BottomRight"};
  return names;
}

const EnumNames& NamesOf(Corner) {
  static const EnumNames names{"TopLeft", "TopRight", "BottomRight", "BottomLeft"};
  return names;
}

namespace {

// Returns the direction of an alignment: -1 or 1 on the x axis for left or right, and on the y axis for
// bottom or top.
vec2 DirectionOf(AlignType alignment) {
  switch (alignment) {
    case AlignType::None:
    case AlignType::Center:
      return {0, 0};
    case AlignType::Top:
      return {0, 1};
    case AlignType::Bottom:
      return {0, -1};
    case AlignType::Left:
      return {-1, 0};
    case AlignType::Right:
      return {1, 0};
    case AlignType::TopLeft:
      return {-1, 1};
    case AlignType::TopRight:
      return {1, 1};
    case AlignType::BottomLeft:
      return {-1, -1};
    case AlignType::BottomRight:
      return {1, -1};
  }
  // Reached only for a value outside the enumerators.
  return {0, 0};
}

}  // namespace

void Match3BoardAlign::Describe(ClassDescription& is) {
  is.Named("Match3BoardAlign");
  is.Field("renderCamera", &Match3BoardAlign::renderCamera);
  is.Field("referenceAspectH", &Match3BoardAlign::referenceAspectH);
  is.Field("referenceAspectV", &Match3BoardAlign::referenceAspectV);
  is.Field("alignH", &Match3BoardAlign::alignH);
  is.Field("alignV", &Match3BoardAlign::alignV);
}

void Match3BoardAlign::WhenCreated() {
  initialPos = Place().Position();
  // The event is raised by the resize handler that the listener installs in WhenCreated, so the
  // instance is requested before subscribing.
  OrientationListener::Instance();
  OrientationListener::OnOrientationChanged.Subscribe(this, [this](ScreenOrientation) { Realign(); });
}

void Match3BoardAlign::Realign() {
  const bool isPortrait = Screen::Main().Aspect() < 1;
  const AlignType alignment = isPortrait ? alignV : alignH;
  // None skips the move, whereas Center has a zero direction and puts the object back at
  // initialPos.
  if (alignment != AlignType::None) Realign(isPortrait ? referenceAspectV : referenceAspectH, alignment);
}

void Match3BoardAlign::Realign(float referenceAspectRatio, AlignType alignment) {
  // The difference between `corner` and `reference` is the difference in size between the current view and a
  // view with the reference aspect ratio. Half of it is on each side.
  const float aspect = Screen::Main().Aspect();
  const vec3 corner = renderCamera->ViewportToWorld({1, 1, 0});
  // With a reference of 4/3, an aspect of 2 and a view 20 wide and 10 high, x is 0.667. That point
  // lies 6.67 left of the right edge, so Right moves the object by 3.33.
  const vec3 reference =
      renderCamera->ViewportToWorld({referenceAspectRatio / aspect, aspect / referenceAspectRatio, 0});
  // Starting from initialPos keeps repeated resizes from adding up.
  Place().SetPosition(initialPos + vec3(vec2(corner - reference) * DirectionOf(alignment) / 2.0f, 0));
}

void AnchorToAScreenCorner::Describe(ClassDescription& is) {
  is.Named("AnchorToAScreenCorner");
  is.Field("cornerReference", &AnchorToAScreenCorner::cornerReference);
  is.Field("cornerToAnchorTo", &AnchorToAScreenCorner::cornerToAnchorTo);
}

void AnchorToAScreenCorner::AnchorToCorner() {
  const vec2 offset(Place().Position() - cornerReference->Place().Position());
  const Board* board = Match3Manager::Instance()->ActiveBoard();
  // Takes the active board's depth, or keeps the object's own if there is no board.
  const float depth = board ? board->Place().Position().z : Place().Position().z;
  Place().SetPosition({vec2(GetCornerPos()) + offset, depth});
}

vec3 AnchorToAScreenCorner::GetCornerPos() const {
  // Indexed by Corner, so the order must match the enumerators. Viewport y is 1 at the top.
  static constexpr vec2 CORNERS[]{{0, 1}, {1, 1}, {1, 0}, {0, 0}};
  const vec2 corner = CORNERS[static_cast<std::size_t>(cornerToAnchorTo)];
  return Match3Manager::Instance()->gameCamera->ViewportToWorld({corner, 0});
}

}  // namespace qv
