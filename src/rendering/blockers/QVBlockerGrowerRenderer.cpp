/*
 * Animates moss that has spread to a new cell. WhenCreated remembers the source cell, WhenStarted
 * decides whether there is anything to animate, and the routine moves the spores and the cushion
 * from there while it keeps the new cell blocked.
 */
#include "rendering/blockers/QVBlockerGrowerRenderer.h"

#include "board/AbstractTile.h"
#include "board/IMatchEngine.h"
#include "board/Match3BoardPiece.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/growth/ReplicatorController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVBlockerGrowerRenderer::Describe(ClassDescription& is) {
  using Self = QVBlockerGrowerRenderer;
  is.Extends<QVNormalRenderer>();
  is.Named("QVBlockerGrowerRenderer");
  is.Field("tileGO", &Self::tileGO);
  is.Field("growEffectGO", &Self::growEffectGO);
  is.Field("growAudioEvent", &Self::growAudioEvent);
  is.Field("timeToMoveGrowEffect", &Self::timeToMoveGrowEffect);
  is.Field("timeToHideGrowEffect", &Self::timeToHideGrowEffect);
  is.Field("timeToShowTileRenderer", &Self::timeToShowTileRenderer);
  is.Field("delayToScaleTileAfterGrow", &Self::delayToScaleTileAfterGrow);
  is.Field("timeToScaleTileAfterGrow", &Self::timeToScaleTileAfterGrow);
}

// Stores the cell from which this tile spread. Another tile may overwrite lastCandidatePiece before
// WhenStarted is called.
void QVBlockerGrowerRenderer::WhenCreated() {
  QVNormalRenderer::WhenCreated();
  source = ReplicatorController::lastCandidatePiece;
}

void QVBlockerGrowerRenderer::WhenStarted() {
  QVNormalRenderer::WhenStarted();
  const IMatchEngine* engine = IMatchEngine::Current();
  auto* piece = OwnerTile() ? dynamic_cast<Match3BoardPiece*>(OwnerTile()->BoardPiece()) : nullptr;
  // If any of these is missing, the cushion simply stays as the template placed it.
  if (engine && engine->IsPlayRunning() && source && piece && tileGO && growEffectGO)
    Start(DoGrowAnimation(piece));
}

Routine QVBlockerGrowerRenderer::DoGrowAnimation(Ref<Match3BoardPiece> piece) {
  // Lives as long as the routine, so the cell stays blocked across all the waits below.
  const Hold blocked(piece->blocks, this);
  AudioEventsBroadcaster::SendAudioEvent(growAudioEvent);
  const vec3 start = source->Place().Position();
  // Read before the cushion is moved and shrunk, as these are the values to which the tweens
  // return it.
  const vec3 home = tileGO->Place().LocalPosition(), size = tileGO->Place().LocalScale();

  growEffectGO->SetActive(true);
  growEffectGO->Place().SetPosition(start);
  MoveLocalTo(growEffectGO, home, timeToMoveGrowEffect);

  tileGO->Place().SetPosition(start);
  tileGO->Place().SetLocalScale(vec3(0.001f));
  ScaleTo(tileGO, size, timeToScaleTileAfterGrow).Delay(delayToScaleTileAfterGrow);
  const Tween creeping = MoveLocalTo(tileGO, home, timeToScaleTileAfterGrow).Delay(delayToScaleTileAfterGrow);

  co_await Seconds(timeToMoveGrowEffect + timeToHideGrowEffect);
  growEffectGO->SetActive(false);
  // Both times count from the landing, so only the difference is left to wait. With the defaults,
  // 0.2 and 0.2, there is none; 0.5 would add 0.3 seconds.
  if (timeToShowTileRenderer > timeToHideGrowEffect)
    co_await Seconds(timeToShowTileRenderer - timeToHideGrowEffect);
  // With the default times the spores are hidden after 0.7 seconds, but the cushion arrives after
  // 0.4 + 0.5 = 0.9, so the block lasts until then.
  co_await creeping;
}

}  // namespace qv
