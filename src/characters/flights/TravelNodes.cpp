/*
 * Converts positions between screen percentages, the board and the scenery, and flies objects
 * through a target. The board and the scenery have separate cameras, so conversions between them
 * go through viewport coordinates. Fly builds a path from entry to exit and stretches its x
 * positions to the window's edges at each step, while ComeNear watches such a flight and returns
 * at the target. Without the cameras or the board, the functions return fallback values.
 */
#include "characters/flights/TravelNodes.h"

#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

// Null without a manager or camera, so each caller has to check the result.
const Camera* CameraOfBoard() {
  return Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->gameCamera.Get() : nullptr;
}

const Camera* CameraOfScenery() {
  return QVGame::IsInstanceValid() ? QVGame::Instance()->worldMiddleGroundCamera.Get() : nullptr;
}

vec2 ToWorldPoint(const ScreenCoords& point, const Camera* camera, float depth) {
  if (!camera) return {0, 0};
  return camera->ViewportToWorld({point.widthPercentage / 100, point.heightPercentage / 100, depth});
}

// Returns the position of this screen point on the board, assuming a wide window with the board in its
// centre.
vec2 OverBoard(const ScreenCoords& point) {
  constexpr vec2 CELLS_IN_SIGHT{16, 11};
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (!board) return {0, 0};
  const BoardData& data = board->GetBoardData();
  // The mean of the two corner cells is also correct for even sizes: with 8 rows it lies between
  // rows 3 and 4.
  const vec3 middle =
      (board->PlaceOf({0, 0}) + board->PlaceOf({data.numRows - 1, data.numColumns - 1})) / 2.0f;
  // Measured from the screen's centre: a width of 100 gives 0.5, which is 8 columns to the right
  // of the middle. Values outside 0 to 100 lie beyond the assumed view.
  const vec2 away = vec2(point.widthPercentage, point.heightPercentage) / 100.0f - 0.5f;
  // The row offset is negated: a height of 100 gives -5.5 rows.
  const vec3 way = CellOffset(-away.y * CELLS_IN_SIGHT.y, away.x * CELLS_IN_SIGHT.x);
  return vec2(board->Place().ToWorld(middle + way));
}

// In a very wide window, a flight would start and end inside the visible area, so its ends are stretched to
// the window's edges. Near the target, the flight is the same in every window.
float StretchToEdge(float x, float target, float end) {
  constexpr float NEAR = 3, SIZE_OF_TRAVELLER = 2;
  const float away = std::abs(x - target), whole = std::abs(end - target);
  // The check of the whole length also keeps the divisor below positive.
  if (!CameraOfBoard() || away <= NEAR || whole <= NEAR) return x;
  const float side = x < target ? -1.0f : 1.0f;
  const float edge =
      CameraOfBoard()->ViewportToWorld({x < target ? 0 : 1, 0, 0}).x + side * SIZE_OF_TRAVELLER;
  // If the end already lies beyond the edge, nothing is missing and x stays as it is. Squaring the
  // part lets the stretch begin gently: with the target at 0, the end at 8 and the edge at 12, x
  // 5.5 has part 0.5 and moves by 4 * 0.25 to 6.5, while x 8 moves to 12.
  const float missing = std::max(side * (edge - end), 0.0f), part = (away - NEAR) / (whole - NEAR);
  return x + side * missing * part * part;
}

}  // namespace

// Uses a fixed distance, so the duration doesn't depend on the window: speed 6 gives 0.5 s.
float SecondsInScenery(float speed) {
  constexpr float ASSUMED_DISTANCE = 3;
  return speed > 0 ? ASSUMED_DISTANCE / speed : 0;
}

vec3 SceneryToBoard(vec3 place) {
  if (!CameraOfBoard() || !CameraOfScenery()) return place;
  // The depth is dropped, as positions on the board get z 0.
  return {vec2(CameraOfBoard()->ViewportToWorld(CameraOfScenery()->WorldToViewport(place))), 0};
}

// A board position has no useful depth for the other camera, so the caller supplies one, for
// example from DepthInScenery.
vec3 BoardToScenery(vec3 place, float distFromCamera) {
  if (!CameraOfBoard() || !CameraOfScenery()) return place;
  return CameraOfScenery()->ViewportToWorld({vec2(CameraOfBoard()->WorldToViewport(place)), distFromCamera});
}

float DepthInScenery(vec3 place) {
  return CameraOfScenery() ? CameraOfScenery()->WorldToViewport(place).z : 0;
}

void ScreenCoords::Describe(ClassDescription& is) {
  is.Field("widthPercentage", &ScreenCoords::widthPercentage);
  is.Field("heightPercentage", &ScreenCoords::heightPercentage);
}

float ScreenCoords::GetWidthScreenCoordInFloat() const {
  return static_cast<float>(Screen::Main().Size().x) * widthPercentage / 100;
}

float ScreenCoords::GetHeightScreenCoordInFloat() const {
  return static_cast<float>(Screen::Main().Size().y) * heightPercentage / 100;
}

vec2 ScreenCoords::GetBoardPosition() const { return ToWorldPoint(*this, CameraOfBoard(), 0); }

vec2 ScreenCoords::GetLayoutPosition(float distFromCamera) const {
  return ToWorldPoint(*this, CameraOfScenery(), distFromCamera);
}

void TravelNodes::Describe(ClassDescription& is) {
  is.Field("entryCoords", &TravelNodes::entryCoords);
  is.Field("exitCoords", &TravelNodes::exitCoords);
}

Tween TravelNodes::Fly(SceneObject& traveller, vec3 through, float speed, const Curve& easing) const {
  // OverBoard only gives x and y; taking z from the target keeps the flight in one plane.
  const vec3 entry(OverBoard(entryCoords), through.z), exit(OverBoard(exitCoords), through.z);
  const Path way({entry, through, exit}, PathKind::SMOOTH);
  const auto show = [=, &traveller](float fraction) {
    vec3 place = way.At(fraction);
    // The traveller is in the entry half while it is on the same side of the target as the entry:
    // with the entry at x -10 and the target at 2, x -3 is stretched towards the entry and x 5
    // towards the exit.
    const bool isAtEntry = (place.x < through.x) == (entry.x < through.x);
    place.x = StretchToEdge(place.x, through.x, isAtEntry ? entry.x : exit.x);
    traveller.Place().SetPosition(place);
  };
  // Without this, the object could be seen where it was spawned until the tween's first update.
  show(0);
  // The duration comes from the path before stretching, so a wider window makes the flight faster,
  // not longer.
  return Animate(traveller, 0.0f, 1.0f, speed > 0 ? way.Length() / speed : 0, show).Ease(easing);
}

Routine ComeNear(Ref<SceneObject> traveller, Tween flight, vec3 place, float distance) {
  // The traveller must exist at this point; it is only checked after the first frame.
  vec3 before = traveller->Place().Position();
  while (true) {
    co_await NextFrame();
    if (!traveller || !flight.IsPlaying()) co_return;
    const vec3 now = traveller->Place().Position();
    // Also stop if the traveller has passed the position within this frame.
    const bool hasStepped = glm::dot(place - before, place - now) < 0;
    // A fast traveller can jump over the whole radius: from x 0 to 7 with the target at 5, the
    // product is 5 * -2 = -10, which counts as arrival although the distance is 2.
    if (hasStepped || glm::distance(now, place) <= distance) co_return;
    before = now;
  }
}

const EnumNames& NamesOf(AuxiliarNodeForCharacters::Edge) {
  // Static, because the function returns a reference to it.
  static const EnumNames names{"Entry", "Exit"};
  return names;
}

void AuxiliarNodeForCharacters::Describe(ClassDescription& is) {
  is.Named("AuxiliarNodeForCharacters");
  is.Field("edge", &AuxiliarNodeForCharacters::edge);
}

}  // namespace qv
