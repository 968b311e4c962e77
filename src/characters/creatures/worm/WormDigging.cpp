// The visuals of the digging worm: the object that carries its dust, and the bursts where it enters and
// leaves the ground.

#include "board/Match3BoardRenderer.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/creatures/worm/TunnelThroughBoardBehaviour.h"
#include "core/LevelHolds.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/draw/Camera.h"

namespace qv {

namespace {

// Rotates a burst to this direction. Its template points up.
void TurnBurst(SceneObject* burst, DirectionToMoveTile direction) {
  // The angles are looked up by the enum's numeric value, so their order must follow the enum's,
  // as in HalfCellAhead. Entry 2, one column further there, gets 270 degrees here.
  constexpr float DEGREES[] = {0, 0, 270, 180, 90};
  if (burst) burst->Place().SetAngles({0, 0, DEGREES[static_cast<int>(direction)]});
}

}  // namespace

// ---- Paths outside the board ----

Routine TunnelThroughBoardBehaviour::MurKothEntryAnimation() {
  constexpr float CELLS_TO_HOLE = 6;  // constant, so that the dig takes the same time in every window
  // The hold lives in the coroutine's frame, so swaps stay blocked through the initial delay and
  // the whole dig.
  Hold noSwaps(LevelHolds::tileInput, this);
  co_await Seconds(initAnimDelay);
  const Camera& camera = *Match3Manager::Instance()->gameCamera;
  const vec3 hole = ToBoardPosition(*murKothObj);
  // Starts beyond the window's edge on the far side of the hole, so that the worm crosses the
  // view. A hole at 0.8 of the width gives a start at -1/6, one at 0.3 a start at 7/6.
  const float farSide = camera.WorldToViewport(hole).x > 0.5f ? -1 / 6.0f : 7 / 6.0f;
  travelTransform->Place().SetPosition({camera.ViewportToWorld({farSide, 0, 0}).x, hole.y, 0});
  ActivateGraphicEffect(travelParticlesPrefab);
  const std::vector<vec3> way{hole};
  // With the default of half a second per cell, this is 3 seconds, however wide the window is.
  co_await LaunchDigToAnimation(way, CELLS_TO_HOLE * travelTimeBetweenPieces);
  DeactivateGraphicEffect();
  LaunchEntryExitEffect();
}

Routine TunnelThroughBoardBehaviour::MurKothTravelToEntryPieceAnimation(vec3 firstCell) {
  const vec3 hole(vec2(ToBoardPosition(*murKothObj)), firstCell.z);
  const vec3 edge = firstCell - HalfCellAhead();
  // Goes sideways at the hole's height to the cell's x, then straight to the near edge of the
  // first cell.
  const std::vector<vec3> way{{firstCell.x, hole.y, firstCell.z}, edge};
  travelTransform->Place().SetPosition(hole);
  ActivateGraphicEffect(travelParticlesPrefab);
  co_await LaunchDigToAnimation(way, SecondsOfFlight(edge, DiggingSpeed()));
  LaunchEntryExitEffect();
}

Routine TunnelThroughBoardBehaviour::MurKothTravelToExitIdleTransformAnimation() {
  const vec3 start = travelTransform->Place().Position();
  const vec3 hole(vec2(ToBoardPosition(*exitIdleTransform)), start.z);
  // The corner comes the other way round here: first to the hole's height, then sideways to the
  // hole.
  const std::vector<vec3> way{{start.x, hole.y, start.z}, hole};
  ActivateGraphicEffect(travelParticlesPrefab);
  co_await LaunchDigToAnimation(way, SecondsOfFlight(start, DiggingSpeed()));
  LaunchEntryExitEffect();
}

float TunnelThroughBoardBehaviour::DiggingSpeed() const {
  return Match3BoardRenderer::spacing.horizTileDistance / travelTimeBetweenPieces;
}

Routine TunnelThroughBoardBehaviour::LaunchDigToAnimation(std::vector<vec3> places, float seconds) {
  co_await MoveAlong(travelTransform, std::move(places), seconds, PathKind::STRAIGHT).Ease(LINEAR);
  murKothObj->SetActive(true);
}

vec3 TunnelThroughBoardBehaviour::HalfCellAhead() const {
  constexpr BoardCoord STEPS[] = {{0, 0}, {-1, 0}, {0, 1}, {1, 0}, {0, -1}};
  // For the step {1, 0}, the result is half a row, so the first cell's position minus it is the
  // border where the dig enters the cell.
  const BoardCoord step = STEPS[static_cast<int>(initialDirection)];
  return CellOffset(static_cast<float>(step.row), static_cast<float>(step.col)) / 2.0f;
}

// ---- Dust and bursts ----

void TunnelThroughBoardBehaviour::ActivateGraphicEffect(const Ref<SceneObject>& prefab) {
  // The old dust starts to fade even if there is no new prefab to replace it.
  DeactivateGraphicEffect();
  if (!prefab) return;
  // As a child of the moving object, the dust travels along without further calls.
  graphicEffect = GetWorld().Instantiate(*prefab, travelTransform.Get());
  graphicEffect->Place().SetLocalPosition({0, 0, 0});
}

void TunnelThroughBoardBehaviour::DeactivateGraphicEffect() {
  if (graphicEffect) LetFadeAway(*graphicEffect);
}

void TunnelThroughBoardBehaviour::LaunchEntryEffect() const {
  // Points back against the dig, to where the worm has come from.
  TurnBurst(ShowOnBoard(entryParticlesPrefab, travelTransform->Place().Position()),
            Opposite(initialDirection));
}

void TunnelThroughBoardBehaviour::LaunchExitEffect() const {
  TurnBurst(PlayEffectOn(exitParticlesPrefab, *travelTransform), initialDirection);
}

void TunnelThroughBoardBehaviour::LaunchEntryExitEffect() const {
  TurnBurst(PlayEffectOn(exitParticlesPrefab, *travelTransform), DirectionToMoveTile::Down);
}

}  // namespace qv
