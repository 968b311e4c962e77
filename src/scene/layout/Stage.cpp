/*
 * Fits a stage drawn on one plane to windows of different shapes. VisibleStageSize computes how
 * much of the stage a window shows; StageView sets its cameras from that, while StageRoom and
 * WideSpot rearrange objects. These three run again on each resize, but StageFlat moves and
 * enlarges its object just once, on creation.
 */
#include "scene/layout/Stage.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"
#include "ui/layout/WideRect.h"

namespace qv {

namespace {

constexpr vec2 MIN_VISIBLE_SIZE{5.4f, 9.6f};
constexpr float LOWER_EDGE = STAGE_CAMERA_POSITION.y - MIN_VISIBLE_SIZE.y / 2;

// At least 5.4 by 9.6 units stay visible. An aspect of 0.45 gives 5.4 by 12, and 16:9 gives about
// 17.07 by 9.6.
vec2 VisibleStageSize() {
  const float aspect = Screen::Main().Aspect();
  return std::max(MIN_VISIBLE_SIZE.y, MIN_VISIBLE_SIZE.x / aspect) * vec2(aspect, 1);
}

}  // namespace

void StageView::Describe(ClassDescription& is) { is.Named("StageView"); }

void StageView::WhenCreated() {
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { Fit(); });
  Fit();
}

// The view grows upwards from the fixed lower edge at -1.2: a visible height of 12 puts the camera
// at height 4.8, with a field of view of about 41 degrees.
void StageView::Fit() {
  const float half = VisibleStageSize().y / 2;
  Place().SetLocalPosition({STAGE_CAMERA_POSITION.x, LOWER_EDGE + half, STAGE_CAMERA_POSITION.z});
  for (Camera* camera : Object().FindAllInTree<Camera>(Search::ALL))
    camera->fieldOfView = glm::degrees(2 * std::atan(half / -STAGE_CAMERA_POSITION.z));
}

void StageFlat::Describe(ClassDescription& is) {
  is.Named("StageFlat");
  is.Field("depth", &StageFlat::depth);
}

void StageFlat::WhenCreated() {
  // Offset from the camera and size grow by the same factor, which keeps the apparent size. With
  // depth 16 the factor is 2, so an object at z 0 moves to z 16. The depth must stay above -16,
  // where the factor reaches 0.
  const float farther = 1 + depth / -STAGE_CAMERA_POSITION.z;
  Place().SetLocalPosition(STAGE_CAMERA_POSITION +
                           (Place().LocalPosition() - STAGE_CAMERA_POSITION) * farther);
  Place().SetLocalScale(Place().LocalScale() * farther);
}

const EnumNames& NamesOf(StageRoom::Side) {
  static const EnumNames names{"Left", "Right", "OnBoard"};
  return names;
}

void StageRoom::Describe(ClassDescription& is) {
  is.Named("StageRoom");
  is.Field("side", &StageRoom::side);
  is.Field("boardWidth", &StageRoom::boardWidth);
  is.Field("width", &StageRoom::width);
  is.Field("largest", &StageRoom::largest);
  is.Field("wideHeight", &StageRoom::wideHeight);
}

void StageRoom::WhenCreated() {
  // Arrange starts from these stored values each time, so repeated resizing doesn't add up.
  portraitPosition = Place().LocalPosition();
  portraitScale = Place().LocalScale();
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { Arrange(); });
  Arrange();
}

void StageRoom::Arrange() {
  vec3 place = portraitPosition;
  float scale = 1;
  const bool isWide = WideRect::HasRoomBeside(Screen::Main().Size());
  if (isWide && side == Side::OnBoard) {
    place.y = STAGE_CAMERA_POSITION.y;
    scale = MIN_VISIBLE_SIZE.y / MIN_VISIBLE_SIZE.x;
  } else if (side == Side::OnBoard) {
    place.y += (VisibleStageSize().y - MIN_VISIBLE_SIZE.y) / 2;  // the board is higher up in a taller window
  } else if (isWide) {
    // At 16:9 with a board width of 10, the room is about 3.53, so the group is centred at x 6.77
    // or -6.77 and scaled by about 1.31.
    const float room = (VisibleStageSize().x - boardWidth) / 2;
    place.x = (boardWidth + room) / (side == Side::Left ? -2.0f : 2.0f);
    if (wideHeight != 0) place.y = wideHeight;
    scale = std::min(room / width, largest);
  }
  Place().SetLocalPosition(place);
  Place().SetLocalScale(portraitScale * scale);
}

void WideSpot::Describe(ClassDescription& is) {
  is.Named("WideSpot");
  is.Field("at", &WideSpot::at);
}

void WideSpot::WhenCreated() {
  portraitPosition = Place().LocalPosition();
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { Arrange(); });
  Arrange();
}

// The stored position comes back when the window is no longer wide.
void WideSpot::Arrange() {
  Place().SetLocalPosition(WideRect::HasRoomBeside(Screen::Main().Size()) ? at : portraitPosition);
}

}  // namespace qv
