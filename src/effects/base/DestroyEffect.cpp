/*
 * Gives destroy effects a common life: it marks the board as unstable while the effect exists,
 * ties the effect to an owner tile, and tracks what it freezes, targets and spawns. An effect ends
 * through Finish, or its object is destroyed early; both ways lead to WhenDestroyed, which does
 * the shared cleanup. SetCrystalOwner and ChooseTarget serve the effects of crystal bombs, and the
 * later functions help with graphics and trails.
 */
#include "effects/base/DestroyEffect.h"

#include <algorithm>

#include "core/LevelHolds.h"
#include "effects/base/DestroyEffectDetector.h"
#include "effects/base/QVParticlesColorChanger.h"
#include "effects/base/TilesTriggerListener.h"
#include "effects/trails/AbstractTrail.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "tiles/CrystalBombTile.h"

namespace qv {

void DestroyEffect::Describe(ClassDescription&) {}

// ---- Lifecycle ----

void DestroyEffect::WhenCreated() {
  OnDestroyEffectCreated(*this);
  // These holds last until WhenDestroyed releases them, so an effect that is cut short gives them
  // back too.
  unstableBoard = Hold(LevelHolds::unstableBoard, this);
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  // Makes the engine report the stable board again once this effect is over.
  if (Match3Manager::IsInstanceValid() && Match3Manager::Instance()->logic)
    Match3Manager::Instance()->logic->AskForStableBoard();
}

void DestroyEffect::SetOwner(AbstractTile& owner, vec3 place) {
  ownerTile = owner;
  destroyColor = owner.tileColor;
  StandAt(place);
}

void DestroyEffect::HoldMatch() {
  // The locks are kept in freeze, so ReleaseAll ends them if nothing has released them before.
  freeze.Lock(*ownerTile, {TileAbility::FALL});
  for (const Ref<AbstractTile>& tile : ownerTile->matchedWithTiles)
    if (tile) freeze.Lock(*tile, {TileAbility::FALL});
}

void DestroyEffect::FinishOwner() {
  auto* powerTile = dynamic_cast<TriggerTile*>(ownerTile.Get());
  if (!powerTile) return;
  powerTile->FinishDestruction();
  // The crystal bomb's object is only kept for this effect. Disable its collider, so that nothing else can
  // hit it.
  if (crystal && crystal->Collider()) crystal->Collider()->SetEnabled(false);
}

void DestroyEffect::Finish() {
  // Must be set before Destroy, or WhenDestroyed would take this for an early end and call Abort.
  isFinished = true;
  OnEffectFinished(*this);
  freeze.ReleaseAll();
  Object().Destroy();
}

void DestroyEffect::WhenDestroyed() {
  if (!isFinished) Abort();
  for (const Ref<SceneObject>& trail : trails)
    if (trail) trail->Destroy();
  // ChooseTarget recorded these tiles. Those that survive can be targeted again; a tile already
  // being destroyed keeps its mark.
  for (const Ref<AbstractTile>& target : markedTargets)
    if (target && !target->IsDestroying()) target->cantBeTarget = false;
  if (crystal) crystal->SetPendingAction(false);
  freeze.ReleaseAll();
  unstableBoard.Release();
  noReshuffle.Release();
  OnDestroyEffectFinished(*this);
}

void DestroyEffect::Abort() {
  // Removes the owner only if it is broken or its destruction has begun, since this effect can no
  // longer complete it. An intact tile stays.
  if (ownerTile && (ownerTile->IsDestroying() || ownerTile->IsBroken())) RemoveQuietly(*ownerTile);
}

void DestroyEffect::NotifyDetectors(TilesTriggerListener& volume) {
  volume.OnDetectorEnter.Subscribe(
      this, [this](DestroyEffectDetector& detector) { detector.OnDestroyEffectEnter(*this); });
  volume.OnDetectorStay.Subscribe(
      this, [this](DestroyEffectDetector& detector) { detector.OnDestroyEffectStay(*this); });
  volume.OnDetectorExit.Subscribe(
      this, [this](DestroyEffectDetector& detector) { detector.OnDestroyEffectExit(*this); });
}

// ---- For the effects of crystal bombs ----

bool DestroyEffect::SetCrystalOwner(AbstractTile* owner) {
  crystal = dynamic_cast<CrystalBombTile*>(owner);
  if (owner) SetOwner(*owner, owner->Place().Position());
  if (crystal) {
    crystal->SetPendingAction(true);
    return true;
  }
  // Also reached with a null owner. A power tile of another kind is finished here, so that it
  // doesn't wait for an effect that won't run.
  LogError("[{}] must be triggered by a crystal bomb", Info().name);
  FinishOwner();
  return false;
}

AbstractTile* DestroyEffect::ChooseTarget() {
  AbstractTile* target = crystal ? crystal->GetBestTarget() : nullptr;
  if (target) markedTargets.push_back(target);
  return target;
}

void DestroyEffect::StandAt(vec3 place) {
  if (SceneObject* pool = EffectsPool()) Object().SetParent(pool);
  Place().SetPosition(place);
}

// ---- Visuals ----

void DestroyEffect::ShowGraphic(const Ref<SceneObject>& model, bool outlivesEffect) {
  if (!model) return;
  SceneObject& graphic = GetWorld().Instantiate(*model, &Object());
  graphic.Place().SetLocalPosition({0, 0, 0});
  graphic.DestroyAfter(GRAPHIC_LIFETIME);
  if (outlivesEffect) Start(LeaveGraphicBehind(graphic));
}

// Waits for one frame, so that the graphic can first copy its position and colour from the effect.
Routine DestroyEffect::LeaveGraphicBehind(Ref<SceneObject> graphic) {
  co_await NextFrame();
  if (graphic && EffectsPool()) graphic->SetParent(EffectsPool());
}

void DestroyEffect::ShowOnOwner(const Ref<SceneObject>& model, float seconds) {
  SceneObject* shown = ShowOnBoard(model, Place().Position(), seconds);
  if (shown && ownerTile && ownerTile->Model()) shown->SetParent(ownerTile->Model());
}

void DestroyEffect::FollowOwner() {
  if (ownerTile) Place().SetPosition(ownerTile->Place().Position());
}

Routine DestroyEffect::ShowCharge(Ref<SceneObject> absorb, float seconds, Ref<SceneObject> release) {
  // With either graphic missing the routine ends at once, so a caller that awaits it gets no
  // pause.
  if (!absorb || !release) co_return;
  ShowOnOwner(absorb, seconds);
  co_await Seconds(seconds);
  // The tile may have moved during the wait, so its position is read again before the release is
  // shown.
  FollowOwner();
  ShowOnBoard(release, Place().Position());
}

Tween DestroyEffect::VibrateTile(float tweenTime, float offset) const {
  SceneObject* model = ownerTile ? ownerTile->Model() : nullptr;
  if (!model) return {};
  const vec3 rest = model->Place().LocalPosition();
  TweenSequence shake(*model);
  // Steps to one side, back, to the other side and back. With a tweenTime of 0.05, one round takes
  // 0.2 seconds. The loop isn't recorded in freeze, so the caller has to stop it through the
  // returned Tween.
  for (const float aside : {offset, 0.0f, -offset, 0.0f})
    shake.Append(MoveLocalTo(*model, rest + vec3(aside, 0, 0), tweenTime));
  return shake.Loop();
}

SceneObject& DestroyEffect::SpawnTrail(const SceneObject& model) {
  SceneObject& trail = SpawnAmongEffects(model, Place().Position());
  // Recorded so that WhenDestroyed can remove a trail that is still in flight.
  trails.push_back(trail);
  return trail;
}

Routine DestroyEffect::MoveTrailToAndDestroy(Ref<SceneObject> trail, Ref<SceneObject> destination,
                                             float seconds) {
  co_await FlyStraight(trail, destination, seconds);
  std::erase(trails, trail);
  if (trail) trail->Destroy();
}

void DestroyEffect::SendTrail(const Ref<SceneObject>& model, AbstractTile& target, float seconds) {
  if (!model) return;
  SceneObject& trail = SpawnTrail(*model);
  TurnTowards(trail, target.Place().Position());
  // Colours the trail like its target, not like the tile that sends it.
  for (auto* changer : trail.FindAllInTree<QVParticlesColorChanger>()) changer->ownColor = target.tileColor;
  Start(MoveTrailToAndDestroy(trail, target.Object(), seconds));
}

}  // namespace qv
