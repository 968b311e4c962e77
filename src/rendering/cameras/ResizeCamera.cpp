#include "rendering/cameras/ResizeCamera.h"

#include <algorithm>

#include "board/Board.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/megaboard/MegaBoardLevel.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "rendering/cameras/CustomAspectRatio.h"
#include "rendering/cameras/OrientationListener.h"
#include "ui/layout/WideRect.h"

namespace qv {

namespace {

constexpr vec2 FIXED_SIZE{640, 1136};

float MaxBoardSize() {
  return static_cast<float>(Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->maxBoardSize
                                                             : Match3Manager().maxBoardSize);
}

}  // namespace

void ResizeCamera::Describe(ClassDescription& is) {
  is.Named("ResizeCamera");
  is.Field("myCameras", &ResizeCamera::myCameras);
  is.Field("distanceBetweenPieces", &ResizeCamera::distanceBetweenPieces);
  is.Field("coveredAbove", &ResizeCamera::coveredAbove);
  is.Field("coveredBelow", &ResizeCamera::coveredBelow);
  is.Field("coveredWhenWide", &ResizeCamera::coveredWhenWide);
  is.Field("canvasSize", &ResizeCamera::canvasSize);
  is.Field("margin", &ResizeCamera::margin);
  is.Field("glimpse", &ResizeCamera::glimpse);
  is.Field("rod", &ResizeCamera::rod);
  is.Field("forceFixedSize", &ResizeCamera::forceFixedSize);
}

void ResizeCamera::WhenCreated() {
  OrientationListener::Instance();
  OrientationListener::OnOrientationChanged.Subscribe(this, [this](ScreenOrientation) { Resize(); });
  Board::OnLockCamera.Subscribe(this, &ResizeCamera::HandleOnLockCamera);
  Board::OnReleaseCamera.Subscribe(this, &ResizeCamera::HandleOnReleaseCamera);
}

void ResizeCamera::HandleOnLockCamera(Board& board) {
  megaBoard = board.Object().FindInTree<MegaBoardLevel>();
  whole = {board.Data().numColumns, board.Data().numRows};
  const ivec2 shown = megaBoard ? megaBoard->WindowSize() : ivec2(whole);
  columns = shown.x;
  rows = shown.y;
  beyond = vec2(glm::lessThan(vec2(shown), whole)) * glimpse;
  confs = board.aspectRatiosConfs;
  Resize();
}

void ResizeCamera::HandleOnReleaseCamera(Board&) {
  rows = columns = 0;
  megaBoard = nullptr;
  confs.clear();
}

void ResizeCamera::Resize() {
  if (!resizing.IsRunning()) resizing = Start(ResizeAll());
}

Routine ResizeCamera::ResizeAll() {
  // Wait for the next frame instead of the next physics step, because there are no physics steps while the
  // game is paused, but the window can still be resized.
  co_await NextFrame();
  if (rows > 0)
    for (const Ref<Camera>& camera : myCameras)
      if (camera) Fit(*camera);
  OnAllCamerasResized();
}

void ResizeCamera::EachLateFrame() {
  if (!megaBoard || resizing.IsRunning()) return;
  const vec2 corner = megaBoard->Object().FindInParents<Board>()->Place().ToLocal(
      megaBoard->movingObject->Place().Position());
  if (std::exchange(followed, corner) == corner) return;
  for (const Ref<Camera>& camera : myCameras)
    if (camera) Fit(*camera);
}

void ResizeCamera::Fit(Camera& camera) const {
  camera.viewport = {{0, 0}, {1, 1}};
  const vec2 pixels = camera.PixelArea().size;
  const bool isPortrait = pixels.y > pixels.x;
  const vec2 fitted = !forceFixedSize ? pixels : isPortrait ? FIXED_SIZE : vec2(FIXED_SIZE.y, FIXED_SIZE.x);
  View view = FitIntoFreeArea(isPortrait ? FitPortrait(fitted) : FitLandscape(fitted), pixels);
  if (megaBoard) view = CutToWindow(view, camera);
  camera.size = view.size;
  camera.Place().SetLocalPosition({view.place, camera.Place().Position().z});
}

// Limits the camera's viewport to the part of the screen that shows the board's window, and moves the camera
// to the window's current position on the board.
ResizeCamera::View ResizeCamera::CutToWindow(View view, Camera& camera) const {
  const vec2 seen = vec2(camera.Aspect(), 1) * view.size * 2.0f, origin = view.place - seen / 2.0f;
  const vec2 cells(columns, rows), middle = (cells - 1.0f) * vec2(0.5f, -0.5f) * distanceBetweenPieces;
  const vec2 reach = cells * distanceBetweenPieces / 2.0f + beyond + rod;
  // Whether the board continues on the left, top, right and bottom. On the other sides, the view isn't cut
  // off, so that glows and beams can extend beyond the board.
  const vec2 before = followed * vec2(1, -1) / distanceBetweenPieces, after = whole - cells - before;
  const auto isMore = glm::greaterThan(vec4(before, after), vec4(beyond, beyond));
  const vec2 low = glm::mix(origin, glm::max(origin, middle - reach), glm::bvec2(isMore.x, isMore.w));
  const vec2 end = origin + seen;
  const vec2 high = glm::mix(end, glm::min(end, middle + reach), glm::bvec2(isMore.z, isMore.y));
  camera.viewport = {(low - origin) / seen, (high - low) / seen};
  return {(high.y - low.y) / 2, (low + high) / 2.0f + followed};
}

AspectRatiosConf ResizeCamera::Correction(vec2 pixels) const {
  if (forceFixedSize) pixels = FIXED_SIZE;
  const auto shape = static_cast<std::size_t>(CustomAspectRatio::GetCurrent(pixels.x / pixels.y));
  return shape < confs.size() ? confs[shape] : AspectRatiosConf();
}

ResizeCamera::View ResizeCamera::FitPortrait(vec2 pixels) const {
  const AspectRatiosConf correction = Correction(pixels);
  const float width = MaxBoardSize() * distanceBetweenPieces;
  const float size = width * pixels.y / pixels.x / 2;
  // Half the gap between two cells.
  const float offset = (distanceBetweenPieces - 1) / 2;
  const auto high = static_cast<float>(rows), wide = static_cast<float>(columns);
  const float y = size + offset * high + 0.5f - width;
  const float x = wide / 2 - MaxBoardSize() + width - (offset * wide + 0.5f);
  const float corrected = size + correction.size;
  return {corrected == 0 ? 5 : corrected, {x + correction.leftDistance, y + correction.bottomDistance}};
}

ResizeCamera::View ResizeCamera::FitLandscape(vec2 pixels) const {
  const AspectRatiosConf correction = Correction(pixels);
  const float longest = MaxBoardSize(), half = longest / 2 * pixels.x / pixels.y;
  const float x = longest - half + half * correction.leftDistance - (distanceBetweenPieces - 1) / 2;
  return {(correction.size * longest + longest) / 2,
          {x, correction.bottomDistance * static_cast<float>(rows) * -0.5f}};
}

ResizeCamera::View ResizeCamera::FitIntoFreeArea(View view, vec2 pixels) const {
  const vec2 cells(columns, rows);
  const vec2 middle = (cells - 1.0f) * vec2(0.5f, -0.5f) * distanceBetweenPieces;
  // Leave space for the rods (see MegaBoardShades) above and below the board. On the left and right, the
  // screen may cut them off.
  const vec2 ends(0, beyond.y > 0 ? rod : 0);
  const vec2 board = cells * distanceBetweenPieces + 2.0f * glm::max(beyond + ends, vec2(margin));

  // Height of the UI above and below the board, as fractions of the window's height.
  const float canvasHeight = std::max(canvasSize.y, canvasSize.x * pixels.y / pixels.x);
  const bool isFree = WideRect::HasRoomBeside(pixels);
  const float above = (isFree ? coveredWhenWide : coveredAbove) / canvasHeight;
  float below = (isFree ? coveredWhenWide : coveredBelow) / canvasHeight;
  // If the window is wider than the canvas, keep the board's lower edge where it would be on the canvas and
  // only let it grow upwards, because a character may be standing right below it.
  const bool isBroad = !isFree && pixels.x * canvasSize.y > pixels.y * canvasSize.x;
  if (isBroad) {
    const View usual = FitIntoFreeArea(FitPortrait(canvasSize), canvasSize);
    below = (middle.y - board.y / 2 - usual.place.y) / (usual.size * 2) + 0.5f;
  }
  const vec2 room(pixels.x / pixels.y, 1 - above - below);

  const float height = view.size * 2;
  const vec2 low = view.place - vec2(room.x / 2, 0.5f - below) * height, high = low + room * height;
  const bool isInside = glm::all(glm::lessThanEqual(low, middle - board / 2.0f)) &&
                        glm::all(glm::greaterThanEqual(high, middle + board / 2.0f));
  if (isInside && !megaBoard) return view;
  const float needed = std::max({height, board.x / room.x, board.y / room.y});
  const float raised = isBroad ? (0.5f - below) * needed - board.y / 2 : (above - below) / 2 * needed;
  return {needed / 2, middle + vec2(0, raised)};
}

}  // namespace qv
