/*
 * Keeps a jaw in the scenery lined up with a board that is seen through a different camera. The
 * shared state is teethHeight: SetBoard puts it at the board's lower edge, a bite moves it up over
 * time, and EachLateFrame turns it into the scale and position of the jaw's pivot. SetBoard has to
 * come before LaunchBite, which reads the grid.
 */
#include "scene/worm/AsteroidWormAnimationsController.h"

#include "board/Board.h"
#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"
#include "scene/props/AssetToBePickedUpByController.h"

namespace qv {

void AsteroidWormAnimationsController::Describe(ClassDescription& is) {
  is.Named("AsteroidWormAnimationsController");
  is.Field("biteAudioEvent", &AsteroidWormAnimationsController::biteAudioEvent);
}

void AsteroidWormAnimationsController::WhenCreated() {
  AssetToBePickedUpByController::OnSendAssetForController.Subscribe(
      this, [this](SceneObject& jaw) { botJaw = jaw; });
}

void AsteroidWormAnimationsController::SetBoard(BoardData& board) {
  grid = board;
  // Row 0 is centred on y = 0 and rows go downwards, so the lower edge is half a row below the
  // last centre. Nine rows give 0.5 - 9 = -8.5 row heights.
  teethHeight = (0.5f - static_cast<float>(board.numRows)) * Match3BoardRenderer::spacing.vertTileDistance;
  // If the scenery was loaded before this component, the event for the jaw has been missed, so look for the
  // jaw here.
  if (const auto* offer = GetWorld().Find<AssetToBePickedUpByController>(); offer && !botJaw)
    botJaw = offer->Object();

  board.Object().Find<Board>()->LoseCondition()->OnLoseChecked.Subscribe(this, [this] { Gulp(); });
}

void AsteroidWormAnimationsController::Gulp() const {
  // The animator is searched for from the jaw upwards; without a jaw or an animator the gulp is
  // skipped.
  auto* animator = botJaw ? botJaw->FindInParents<Animator>() : nullptr;
  if (!animator) return;
  animator->SetEnabled(true);
  animator->Trigger("Gulp");
}

// ---- Bites ----

void AsteroidWormAnimationsController::LaunchBite(vec3 target, int actionsQueued, float animDuration) {
  Start(RotateLowerJawToSimulateBite(target, actionsQueued, animDuration));
}

Routine AsteroidWormAnimationsController::RotateLowerJawToSimulateBite(vec3 target, int actionsQueued,
                                                                       float duration) {
  const float row = Match3BoardRenderer::spacing.vertTileDistance;
  const float highest = grid->Place().ToLocal(target).y + row / 2;
  // The lower bound keeps the teeth from moving down, and actionsQueued must not be negative, or
  // the bounds would be reversed. With rows of height 1, teeth at -8.5 and a target centred on -8,
  // the cell's upper edge is -7.5, which one action just reaches. A target at -5 would still stop
  // at -7.5.
  const float end = std::clamp(highest, teethHeight, teethHeight + row * static_cast<float>(actionsQueued));
  if (!biteAudioEvent.empty()) AudioEventsBroadcaster::SendAudioEvent(biteAudioEvent);
  co_await ChangeTo(*this, &AsteroidWormAnimationsController::teethHeight, end, duration).Ease(LINEAR);
}

// ---- Position of the worm ----

vec3 AsteroidWormAnimationsController::GetWorldPositionOnPlane(vec2 screenPosition, float z) {
  const Ray sight = QVGame::Instance()->worldMiddleGroundCamera->RayThrough(screenPosition);
  // Finds how far along the ray the depth z is reached. From an origin at z = -10 with direction.z
  // = 0.5, depth 5 is at 15 / 0.5 = 30. The ray must not run parallel to the plane, because
  // direction.z is the divisor.
  return sight.At((z - sight.origin.z) / sight.direction.z);
}

// Updates the worm every frame, because the position of the board depends on the shape of the window.
void AsteroidWormAnimationsController::EachLateFrame() {
  if (!grid || !botJaw || !QVGame::Instance()->worldMiddleGroundCamera) return;
  SceneObject& pivot = *botJaw->Parent();
  // Goes from a point on the board to its pixel in the game camera, and from there to the point in
  // the scenery behind that pixel, at the pivot's depth.
  const auto behind = [&](float column) {
    const vec3 onBoard =
        grid->Place().ToWorld({column * Match3BoardRenderer::spacing.horizTileDistance, teethHeight, 0});
    return GetWorldPositionOnPlane(Match3Manager::Instance()->gameCamera->WorldToScreen(onBoard),
                                   pivot.Place().Position().z);
  };
  // Columns are centred on whole numbers, so the outer edges of nine columns are at -0.5 and 8.5.
  const vec3 left = behind(-0.5f), right = behind(static_cast<float>(grid->numColumns) - 0.5f);
  pivot.Place().SetLocalScale(vec3(right.x - left.x));
  // Read this only after scaling, because the new scale moves the pivot's children.
  const vec3 tooth = pivot.ChildAt(1)->Place().Position();
  // Moves the pivot by the gap between the teeth and the middle of the two edges. The z part is 0,
  // so the depth used for the projection stays the same.
  pivot.Place().SetPosition(pivot.Place().Position() + vec3(vec2((left + right) / 2.0f - tooth), 0));
}

}  // namespace qv
