/*
 * Turns board events into reactions of one walking actor and the weather around her. Destroyed
 * metal blockers lead to a step by way of the turn director, regrown blockers to a gust, and a win
 * to a trigger. The subscriptions are made in WhenCreated, and the wind's audio events frame the
 * life of the object. The walk member is kept between steps, so successive steps share its state.
 */
#include "scene/scripts/DrennosCrossingDesertController.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/Cues.h"

namespace qv {

void DrennosCrossingDesertController::Describe(ClassDescription& is) {
  using Self = DrennosCrossingDesertController;
  is.Named("DrennosCrossingDesertController");
  is.Field("ysmeraiLoader", &Self::ysmeraiLoader);
  is.Field("skivrelLoader", &Self::skivrelLoader);
  is.Field("displacementOrigin", &Self::displacementOrigin);
  is.Field("displacementEnd", &Self::displacementEnd);
  is.Field("maxSpeed", &Self::maxSpeed);
  is.Field("speedCurve", &Self::speedCurve);
  is.Field("walkAnimation", &Self::walkAnimation);
  is.Field("sandStorm", &Self::sandStorm);
  is.Field("windAudioEvent", &Self::windAudioEvent);
  is.Field("stopWindAudioEvent", &Self::stopWindAudioEvent);
  is.Field("stormAudioEvent", &Self::stormAudioEvent);
}

void DrennosCrossingDesertController::WhenCreated() {
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
      this, &DrennosCrossingDesertController::HandleOnQuickSandTileDestroyed);
  BlockerTile::OnHasBlockerRegenerated.Subscribe(this, [this](BlockerTile&) {
    if (!gust.IsRunning()) gust = Start(DoSandStormHit());
  });
  Match3Logic::OnWinGame.Subscribe(this, [this] { FireTrigger(ysmeraiLoader, "Win"); });
  AudioEventsBroadcaster::SendAudioEvent(windAudioEvent);
}

void DrennosCrossingDesertController::WhenDestroyed() {
  AudioEventsBroadcaster::SendAudioEvent(stopWindAudioEvent);
}

void DrennosCrossingDesertController::HandleOnQuickSandTileDestroyed(AbstractTile& tile) {
  // The cast also accepts classes derived from MetalBlockerTile. Other tiles return before the
  // turn is locked.
  if (!dynamic_cast<MetalBlockerTile*>(&tile)) return;
  // The step is handed over as a callback, so the turn director controls when it runs. A
  // Match3Manager must exist whenever tiles are destroyed.
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, [this] { DoStep(); });
}

void DrennosCrossingDesertController::DoStep() {
  // Both are dereferenced below. Without a loader or a clip, the callback ends without a step.
  if (!ysmeraiLoader || !walkAnimation) return;
  walk.Step(*this, {ysmeraiLoader->ActorInstance(), ysmeraiLoader->ActorAnimator(), displacementOrigin,
                    displacementEnd, walkAnimation->length, maxSpeed, speedCurve});
}

Routine DrennosCrossingDesertController::DoSandStormHit() {
  FireTrigger(ysmeraiLoader, "Hit");
  AudioEventsBroadcaster::SendAudioEvent(stormAudioEvent);
  PlayParticles(sandStorm);
  // Nothing follows this wait, but it keeps the routine running, which the test in WhenCreated
  // relies on. Without it, three blockers growing back in one frame would cause three hits and
  // three storm sounds.
  co_await EndOfFrame();
}

}  // namespace qv
