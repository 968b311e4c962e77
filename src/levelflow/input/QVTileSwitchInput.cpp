/*
 * Turns finger events into tile swaps, either by dragging a tile or by tapping two tiles in turn.
 * A touch on a movable tile starts a Drag routine, which reads the finger in each frame, lets the
 * tile follow and tries to swap it, until a swap starts, the finger lifts, the tile is no longer
 * at rest or the drag is cancelled. Taps keep the first tile as the pick between calls. Both ways
 * respect the tile input hold and the optional filter before they ask the board animations for the
 * move. Shuffles, pauses, resizes and disabled touches end the running drags and clear the pick.
 */
#include "levelflow/input/QVTileSwitchInput.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/ITileGlow.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Globals.h"
#include "engine/flow/Match3Logic.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

namespace {

struct Axis {
  vec2 way;
  TileMoveDirection direction;
};

// If a drag is exactly between two directions, the first one wins.
constexpr Axis AXES[] = {{{0, 1}, TileMoveDirection::Top},
                         {{1, 0}, TileMoveDirection::Right},
                         {{0, -1}, TileMoveDirection::Bottom},
                         {{-1, 0}, TileMoveDirection::Left}};

}  // namespace

void QVTileSwitchInput::Describe(ClassDescription& is) {
  is.Named("QVTileSwitchInput");
  is.Field("minAngle", &QVTileSwitchInput::minAngle);
  is.Field("maxAngle", &QVTileSwitchInput::maxAngle);
  is.Field("nearDistance", &QVTileSwitchInput::nearDistance);
  is.Field("farDistance", &QVTileSwitchInput::farDistance);
  is.Field("followInputAnimDuration", &QVTileSwitchInput::followInputAnimDuration);
}

void QVTileSwitchInput::WhenCreated() {
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(this, &QVTileSwitchInput::CancelDrags);
  Match3Logic::OnPauseGame.Subscribe(this, [this](bool) { CancelDrags(); });
  // Cancel all drags, because the board has moved under the player's fingers.
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { CancelDrags(); });
  // Once a switch starts, drop the pick, so that the next tap begins a new pair.
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(
      this, [this](AbstractTile&, AbstractTile*) { Pick(nullptr); });
}

void QVTileSwitchInput::WhenStarted() {
  TobrinInputManager& input = *TobrinInputManager::Instance();
  input.FingerDown.Subscribe(this, &QVTileSwitchInput::HandleOnFingerDown);
  input.Tap.Subscribe(this, &QVTileSwitchInput::HandleOnTap);
  input.ToggleTouchesEnabled.Subscribe(this, [this](bool enabled) {
    if (!enabled) CancelDrags();
  });
  if (Camera* board = Match3Manager::Instance()->gameCamera.Get()) input.AddNewCameraForRaycast(*board);
}

// ---- Dragging ----

void QVTileSwitchInput::HandleOnFingerDown(const FingerRecord& finger) {
  if (LevelHolds::tileInput.IsHeld() || BoardShuffleController::IsBoardReshuffling()) return;
  // Any touch hides the current hint and restarts the delay before the next one.
  Hold noHints;
  // This hold ends when the handler returns. A drag takes its own for as long as it runs.
  if (finger->startObject) noHints = Hold(LevelHolds::hints, this);
  AbstractTile* tile = dragLock.IsHeld() ? nullptr : MovableTileAt(finger);
  // A second finger can't drag the same tile, because both routines would move its model and could
  // request swaps.
  if (!tile || std::find(dragged.begin(), dragged.end(), tile) != dragged.end()) return;
  Start(Drag(finger, tile));
}

// Runs across frames, so it takes the finger and the tile by value: references to the caller's
// arguments could dangle after the first wait. The tile can disappear between frames, which is why
// the loop and LetGo test it. Both holds last until the routine ends.
Routine QVTileSwitchInput::Drag(FingerRecord finger, Ref<AbstractTile> tile) {
  Hold noHints(LevelHolds::hints, this);
  Hold noReshuffle(LevelHolds::reshuffle, this);
  AudioEventsBroadcaster::SendAudioEvent("Board_Tile_Press");
  Match3Manager::Instance()->boardAnimations->MoveTileRenderers(*tile, true);
  dragged.push_back(tile);
  // CancelDrags only increments the counter, and each routine compares it with its own copy. If a
  // drag began at 3 and the counter becomes 4, that drag ends, while a later one stores 4 and runs
  // normally. Nothing has to be reset.
  const unsigned begun = cancelled;
  Tween following;

  // Stop dragging if the tile starts to fall, because it no longer has the neighbours that the player saw.
  while (cancelled == begun && !finger->isCancelled && tile && IsTileAtRest(*tile)) {
    const Reading reading = Read(*finger);
    if (glm::length(finger->Displacement()) > nearDistance) OnTileDragged(*tile, finger->Displacement());
    if (tile->canDragTileOnBadSwitch) Follow(*tile, reading, following);
    // Lifting the finger also swaps the tile if it has moved far enough.
    if (TryToSwap(*tile, reading) || !finger->isDown) break;
    co_await NextFrame();
  }

  // Stop following before LetGo starts to move the model back, or two tweens would compete for its
  // position.
  following.Kill();
  std::erase(dragged, tile);
  LetGo(tile);
}

QVTileSwitchInput::Reading QVTileSwitchInput::Read(const Finger& finger) const {
  const Camera& camera = *Match3Manager::Instance()->gameCamera;
  // Both points are converted with the camera as it is now, so their difference is in board units.
  // The direction below is taken from the displacement in pixels instead.
  vec2 offset = vec2(camera.ScreenToWorld({finger.position, 0}) - camera.ScreenToWorld({finger.start, 0}));
  // Left with a deviation of 0 is only a placeholder for a finger that hasn't moved. Its distance
  // is 0, so TryToSwap doesn't act on it with the default farDistance.
  Reading reading{TileMoveDirection::Left, 0, offset, glm::length(offset)};
  vec2 way = finger.Displacement();
  if (way == vec2(0)) return reading;
  for (const Axis& axis : AXES) {
    // Rounding can push the dot product slightly above 1, for which acos returns NaN, hence the
    // clamp.
    float angle = glm::degrees(std::acos(glm::clamp(glm::dot(glm::normalize(way), axis.way), -1.0f, 1.0f)));
    // The margin above 45 lets an exact diagonal match despite rounding. A displacement of (10, 2)
    // is 78.7 degrees from Top, so it is skipped there, and then matches Right with a deviation of
    // 11.3.
    if (angle > 45.001f) continue;
    reading.direction = axis.direction;
    reading.deviation = angle;
    break;
  }
  return reading;
}

// Returns the permitted deviation in degrees, which grows with the distance. With the defaults,
// 0.05 gives 5, 0.12 gives 5 + 13 * 0.8 = 15.4, and 0.15 or more gives 18.
float QVTileSwitchInput::Tolerance(float distance) const {
  return distance < nearDistance ? minAngle
                                 : glm::mix(minAngle, maxAngle, std::min(distance / farDistance, 1.0f));
}

void QVTileSwitchInput::Follow(AbstractTile& tile, const Reading& reading, Tween& following) const {
  // Beyond the limit, shorten the offset but keep its direction: with the default of 0.15, (0.3,
  // 0) becomes (0.15, 0).
  vec2 offset =
      reading.distance > farDistance ? reading.offset * (farDistance / reading.distance) : reading.offset;
  // Measured from the tile's place rather than from the model's current position, so the offsets
  // don't add up from frame to frame.
  vec3 goal = tile.Place().Position() + vec3(offset, 0);
  // A tween doesn't move in its first frame. If a new one were started in each frame, the tile would never
  // move.
  if (following.IsPlaying())
    following.Aim(goal, followInputAnimDuration);
  else
    following = MoveTo(tile.Model(), goal, followInputAnimDuration);
}

bool QVTileSwitchInput::TryToSwap(AbstractTile& tile, const Reading& reading) const {
  const bool isClear = reading.distance > farDistance && reading.deviation <= Tolerance(reading.distance);
  // The filter is asked last, only for a drag that already qualifies. A refusal doesn't end the
  // drag: while the finger is down, Drag tries again in the next frame, so the filter can be
  // called repeatedly.
  if (!isClear || LevelHolds::tileInput.IsHeld() || !IsAllowed(tile, nullptr, reading.direction))
    return false;
  BoardAnimations& animations = *Match3Manager::Instance()->boardAnimations;
  // Must be set before the move is requested. With the defaults, a deviation below 5 degrees
  // passes 0, and 9 degrees pass 9 / 18 = 0.5.
  animations.SetNewTileSwitchAnimDuration(reading.deviation < minAngle ? 0 : reading.deviation / maxAngle);
  return animations.TryToMoveTile(&tile, reading.direction);
}

void QVTileSwitchInput::LetGo(const Ref<AbstractTile>& tile) {
  if (!tile) return;
  if (tile->Model()) MoveLocalTo(*tile->Model(), vec3(0), followInputAnimDuration);
  // A tile that is being switched hasn't returned to its old order, so the event is raised only
  // for the others.
  if (!tile->isTileSwitching) BoardAnimations::OnTileOrderRestored(*tile);
}

void QVTileSwitchInput::CancelDrags() {
  ++cancelled;
  Pick(nullptr);
}

// ---- Tapping ----

void QVTileSwitchInput::HandleOnTap(const FingerRecord& finger) {
  if (LevelHolds::tileInput.IsHeld() || BoardShuffleController::IsBoardReshuffling()) return;
  // Ignore drags. In a small window, a drag that swaps tiles can be short enough to be reported as a tap.
  if (Read(*finger).distance > farDistance) return;
  AbstractTile* tapped = finger->startObject ? finger->startObject->Find<AbstractTile>() : nullptr;
  if (!tapped) return OnTapGestureRecognized(finger);
  AbstractTile* tile = MovableTileAt(finger);
  if (tile && picked && tile != picked.Get() && !dragLock.IsHeld()) {
    // A refused pair clears the pick, and the tapped tile doesn't replace it. If the filter agrees
    // but the move fails, the code below makes the tapped tile the new pick.
    if (!IsAllowed(*picked, tile, TileMoveDirection::Count)) return Pick(nullptr);
    if (Match3Manager::Instance()->boardAnimations->TryToMoveTile(picked.Get(), tile)) return;
  }
  // If the tapped tile can't be moved, this is null and clears the pick, but the tile still
  // receives its tap event.
  Pick(tile);
  tapped->RaiseEventTileTap();
}

bool QVTileSwitchInput::IsAllowed(AbstractTile& tile, AbstractTile* other,
                                  TileMoveDirection direction) const {
  return !InputFilter || InputFilter(tile, other, direction);
}

void QVTileSwitchInput::Pick(AbstractTile* tile) {
  if (!tile && picked.IsUnset()) return;
  // ShowPicked acts on the current pick, so the old glow must be switched off before the pick is
  // replaced.
  ShowPicked(false);
  picked = tile;
  ShowPicked(true);
}

void QVTileSwitchInput::ShowPicked(bool on) const {
  auto* glow = picked ? picked->Object().Find<ITileGlow>() : nullptr;
  if (!glow) return;
  if (on)
    glow->ActivateGlow(QVGlowEffectType::BRIGHT_GLOW, QVGlowEffectDirection::RIGHT);
  else
    glow->DeactivateGlow();
}

bool QVTileSwitchInput::IsTileAtRest(const AbstractTile& tile) {
  return !tile.isTileSwitching && !tile.IsDestroying() && !tile.IsMoving();
}

AbstractTile* QVTileSwitchInput::MovableTileAt(const FingerRecord& finger) {
  AbstractTile* tile = finger->startObject ? finger->startObject->Find<AbstractTile>() : nullptr;
  if (!tile || tile->Object().layer != Match3Globals::LayerBoardTile()) return nullptr;
  return tile->IsUserMoveable() && IsTileAtRest(*tile) ? tile : nullptr;
}

}  // namespace qv
