/*
 * Clears rows and columns with bands that grow out of the owner's cell. A launch calls BeginAt to
 * fix the centre, the chain stretches its bands, and Sweep lets them grow, stops them and destroys
 * what they collected. On contact, a line tile that would only repeat a line being cleared is
 * flagged through dontLaunchEffect, and DestroyCollected later reads that flag to decide how the
 * tile goes. The triple cross runs this sequence twice with the same band, turned by 90 degrees.
 */
#include "effects/classic/ClassicLines.h"

#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "core/log/Debug.h"
#include "effects/base/AbstractEffectsController.h"
#include "effects/base/TilesTriggerListener.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "tiles/TileKind.h"

namespace qv {

// ---- Shared by all lines ----

void ClassicLines::Describe(ClassDescription& is) {
  is.Extends<ClassicEffect>();
  is.Field("scaleSpeed", &ClassicLines::scaleSpeed);
  is.Field("durationOffset", &ClassicLines::durationOffset);
}

void ClassicLines::BeginAt(AbstractTile& owner) {
  SetOwner(owner, CellOf(owner));
  // PrepareOtherDirectionals measures from this cell, so it must be set before a band touches a
  // tile.
  centre = owner.Position();
}

Routine ClassicLines::Sweep(float stopTime) {
  RequestSFX(0);
  co_await Seconds(stopTime);
  // Growth stops before the list is processed. The volumes themselves stay active.
  StopBands();
  for (ParticleSystem* particles : Object().FindAllInTree<ParticleSystem>()) particles->Stop();
  RequestSFX(1);
  // The hook has to run before DestroyAffectedTiles, which empties tilesToDestroy.
  BeforeTilesGo();
  // An empty entry means that something else destroyed the tile during the sweep. It is only
  // logged here, and DestroyAffectedTiles skips it.
  for (const Ref<AbstractTile>& tile : tilesToDestroy)
    if (!tile)
      Debug::Log("The tile was destroyed before the directional could do it's job", Color(0, 1, 1, 1),
                 Object().name, Debug::Moderate);
  DestroyAffectedTiles();
  // Complete the owner's destruction here, because the bands may have missed it or something else may have
  // broken it.
  if (ownerTile && !ownerTile->useDestroyEffect) FinishOwner();
}

void ClassicLines::OnTileEnteredBand(AbstractTile& tile) {
  if (Collect(tile)) PrepareOtherDirectionals(tile);
}

void ClassicLines::PrepareOtherDirectionals(AbstractTile& tile) const {
  auto* lineTile = dynamic_cast<DirectionalDestroyTile*>(&tile);
  // A vertical line tile is compared by column, any other by row. With the centre at row 4 and
  // linesOnEitherSide 0, a horizontal tile in row 4 has offset 0 and is flagged, while a vertical
  // one three columns away has offset 3 and still goes off. With linesOnEitherSide 1, offsets from
  // -1 to 1 are flagged.
  const BoardCoord offset = tile.Position() - centre;
  if (lineTile &&
      std::abs(tile.tileType == TileKind::VERTICAL ? offset.col : offset.row) <= linesOnEitherSide)
    lineTile->dontLaunchEffect = true;
}

void ClassicLines::DestroyCollected(AbstractTile& tile) {
  auto* lineTile = dynamic_cast<DirectionalDestroyTile*>(&tile);
  // If the owner has not gone off yet, it only provided the effect's position, so it still has to go off.
  const bool isUnspentOwner = ownerTile == &tile && tile.useDestroyEffect;
  if (lineTile && lineTile->dontLaunchEffect && !isUnspentOwner)
    lineTile->FinishDestruction();
  else
    tile.Destroy();
}

// ---- Single line ----

void DirectionalDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicLines>();
  is.Named("DirectionalDestroyEffect");
  is.Field("mainParticleSystem", &DirectionalDestroyEffect::mainParticleSystem, ClassDescription::FROM_TREE);
  is.Field("triggerTransform", &DirectionalDestroyEffect::triggerListener, ClassDescription::FROM_TREE);
}

void DirectionalDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) {
  BeginAt(*owner);
  // Turns the whole effect, so the band's local x axis follows the launch angle.
  Place().SetLocalAngles({0, 0, parameters.angle});
  for (auto* controller : Object().FindAll<AbstractEffectsController>()) controller->InitComponent(*owner);
  // The owner stands on its own line and can be collected by the band. The flag lets
  // DestroyCollected finish it without launching again, unless it has not gone off yet.
  if (auto* lineTile = dynamic_cast<DirectionalDestroyTile*>(owner)) lineTile->dontLaunchEffect = true;
  HoldMatch();
  Start(LogicChain());
}

Routine DirectionalDestroyEffect::LogicChain() {
  Stretch(*triggerListener, scaleSpeed);
  // Particles of 1 second with an offset of 0.25 give a sweep of 0.75 seconds. The offset must
  // stay below the particle duration for the band to have time to grow.
  co_await Sweep(mainParticleSystem->duration - durationOffset);
  Finish();
}

// Also collects line tiles that something else has already broken.
void DirectionalDestroyEffect::OnTileEnteredBand(AbstractTile& tile) {
  if (Collect(tile, TileKind::IsDirectional(tile.tileType))) PrepareOtherDirectionals(tile);
}

void DirectionalDestroyEffect::BeforeTilesGo() {
  OnTileListDestroyedByEffect(tilesToDestroy, ownerTile.Get());
}

// ---- Cross ----

void CrossDirectionalDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicLines>();
  is.Named("CrossDirectionalDestroyEffect");
  is.Field("triggerTransformH", &CrossDirectionalDestroyEffect::triggerListenerH);
  is.Field("triggerTransformV", &CrossDirectionalDestroyEffect::triggerListenerV);
  is.Field("QVDuration", &CrossDirectionalDestroyEffect::QVDuration);
}

void CrossDirectionalDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  BeginAt(*owner);
  Start(LogicChain());
}

Routine CrossDirectionalDestroyEffect::LogicChain() {
  // Both bands fill the same list. A tile that both touch, such as one at the crossing, is queued
  // only once, because Collect refuses duplicates.
  Stretch(*triggerListenerH, scaleSpeed);
  Stretch(*triggerListenerV, scaleSpeed);
  co_await Sweep(QVDuration);
  // Sweep completes the owner but not the partner, which the bands may not have collected.
  FinishPartner();
  Finish();
}

// ---- Triple cross ----

void CrossTripleDirectionalDestroyEffect::Describe(ClassDescription& is) {
  using Effect = CrossTripleDirectionalDestroyEffect;
  is.Extends<ClassicLines>();
  is.Named("CrossTripleDirectionalDestroyEffect");
  is.Field("triggerTransform", &Effect::triggerListener, ClassDescription::FROM_TREE);
  is.Field("particlesTransform", &Effect::particlesTransform);
}

void CrossTripleDirectionalDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  BeginAt(*owner);
  // Closed before the first pass, so that the cells are already shut when tiles start to
  // disappear.
  LockPiecesAroundEffect();
  Start(LogicChain());
}

Routine CrossTripleDirectionalDestroyEffect::LogicChain() {
  // The first pass lasts the full particle duration and only the second is shortened: 1 second
  // with an offset of 0.2 gives passes of 1 and 0.8 seconds.
  const float stopTime = particlesTransform->FindInTree<ParticleSystem>()->duration;
  BeginPass(0);
  co_await Sweep(stopTime);
  FinishPartner();
  BeginPass(90);
  co_await Sweep(stopTime - durationOffset);
  Finish();
}

void CrossTripleDirectionalDestroyEffect::LockPiecesAroundEffect() {
  // If the owner isn't on a Match3BoardPiece, nothing is closed and the effect still runs.
  auto* middle = dynamic_cast<Match3BoardPiece*>(ownerTile->BoardPiece());
  if (!middle) return;
  freeze.Close(*middle);
  for (const Ref<Match3BoardPiece>& piece : middle->Neighbors())
    if (piece) freeze.Close(*piece);
}

void CrossTripleDirectionalDestroyEffect::BeginPass(float angle) {
  // Reactivate the band, so that it also detects tiles that survived the first pass.
  triggerListener->Object().SetActive(false);
  // Undoes the length gained in the previous pass and makes the band three cells high: a spacing
  // of 1.2 gives 3.6.
  triggerListener->Place().SetLocalScale({1, 3 * Match3BoardRenderer::spacing.vertTileDistance, 1});
  triggerListener->Place().SetLocalAngles({0, 0, angle});
  // Sweep has cleared the list of bands, so the band has to be registered again for each pass.
  Stretch(*triggerListener, scaleSpeed);
  particlesTransform->Place().SetLocalAngles({0, 0, angle});
  // The previous Sweep stopped these particles, so they are started again.
  for (ParticleSystem* particles : particlesTransform->FindAllInTree<ParticleSystem>()) particles->Play();
}

}  // namespace qv
