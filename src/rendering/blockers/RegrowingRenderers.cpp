/*
 * Keeps a layered blocker's picture, particles and sounds in step with its layer count. The lowest
 * layers, counted by rocks, don't return once lost, and LayersRegen() tells how many regrowing
 * ones lie above them. Init fixes that split and picks the looks; SetGraphicToShow then draws from
 * the counts, while hits and regrowth launch effects around the base class's own handling.
 * Subclasses supply the picture of the regrowing layers through ShowRegrowingLayers: a sprite per
 * count for sand, one of two flames for fire. A hit, a regrowth, a silent change or destruction
 * ends the warning held in preRegenPart.
 */
#include "rendering/blockers/RegrowingRenderers.h"

#include "app/atlases/AtlasLoader.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/growth/BlockersRegeneratorController.h"
#include "engine/flow/BoardSpace.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "rendering/tiles/QVTileGraphicController.h"

namespace qv {

void RegrowingRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractBlockerRenderer>();
  is.Field("nonRegenSpriteRenderers", &RegrowingRenderer::nonRegenSpriteRenderers);
  is.Field("nonRegenSprites", &RegrowingRenderer::nonRegenSprites);
  is.Field("regenParticle", &RegrowingRenderer::regenParticle);
  is.Field("regenHitParticle", &RegrowingRenderer::regenHitParticle);
  is.Field("nonRegenHitParticle", &RegrowingRenderer::nonRegenHitParticle);
  is.Field("destroyEffectParticle", &RegrowingRenderer::destroyEffectParticle);
  is.Field("readyToRegenParticle", &RegrowingRenderer::readyToRegenParticle);
  is.Field("topLayerAppearRenderer", &RegrowingRenderer::topLayerAppearRenderer);
  is.Field("topLayerRegenAnimTime", &RegrowingRenderer::topLayerRegenAnimTime);
}

// ---- Initialisation ----

void RegrowingRenderer::Init(AbstractTile& tile) {
  // Set before the base class initialises, so that a redraw from there would already split the
  // layers correctly. For a tile that isn't a BlockerTile, rocks stays 0 and all layers count as
  // regrowing.
  if (const auto* blocker = dynamic_cast<BlockerTile*>(&tile)) rocks = blocker->finishRegenAt;
  AbstractBlockerRenderer::Init(tile);
  totalLayers = layers;
  UpdateParticles();
  ChooseRockLooks();
  // The event is shared by all blockers, so each renderer reacts only when its own tile is the
  // chosen one.
  BlockersRegeneratorController::OnBlockerIsOneTurnToRegen.Subscribe(this, [this](BlockerTile& chosen) {
    if (&chosen == OwnerTile()) StartPreRegenerateEffect();
  });
}

void RegrowingRenderer::UpdateParticles() {
  // Iterates over pointers to the members, so that an override replaces the member itself. An
  // unset template, or one without a planet variant, stays as it is.
  for (Ref<SceneObject>* model : {&regenParticle, &regenHitParticle, &nonRegenHitParticle,
                                  &readyToRegenParticle, &destroyEffectParticle})
    if (SceneObject* own =
            *model ? QVTileGraphicController::FindPlanetVariant("quicksand/" + (*model)->name) : nullptr)
      *model = own;
}

void RegrowingRenderer::ChooseRockLooks() {
  for (std::size_t i = 0; i < nonRegenSpriteRenderers.size(); ++i) {
    // With three rocks and six sprites, rock 1 gets sprite 1 or 4. If the index is past the end of
    // the list, the renderer keeps the sprite it already has.
    const std::size_t look = GetWorld().looks.Range(0, 2) == 1 ? i + 3 : i;
    if (look < nonRegenSprites.size()) nonRegenSpriteRenderers[i]->sprite = nonRegenSprites[look];
  }
}

void RegrowingRenderer::SetGraphicToShow() {
  // A fade still running would overwrite this picture in a later frame, so it is stopped and its
  // overlay hidden first.
  topLayerFade.Stop();
  SetTopLayerAlpha(0);
  // With 2 rocks, 3 layers show one regrowing layer and both rocks, while 1 layer shows no
  // regrowing layer and only the lowest rock.
  ShowRegrowingLayers(LayersRegen());
  int rock = 0;
  for (const Ref<SpriteRenderer>& picture : nonRegenSpriteRenderers)
    picture->Object().SetActive(rock++ < std::min(rocks, layers));
}

// ---- Losing and regaining layers ----

void RegrowingRenderer::HitBlocker() {
  // Decided before the base class handles the hit, so the particle, the sound and the last-layer
  // test all describe the layer being struck.
  const bool isRock = LayersRegen() < 1;
  LaunchParticle(isRock ? nonRegenHitParticle : regenHitParticle);
  if (isRock && layers == 1) DestroyEffect();
  AudioEventsBroadcaster::SendAudioEvent(HitAudioEvent(isRock));
  AbstractBlockerRenderer::HitBlocker();
  StopPreRegenerateEffect();
}

void RegrowingRenderer::RegenBlocker() {
  AbstractBlockerRenderer::RegenBlocker();
  LaunchParticle(regenParticle);
  // Only growth up to the full height fades in: with three sand sprites, going from 2 to 3 does,
  // going from 1 to 2 doesn't. The count is read after the base class has handled the regrowth.
  if (LayersRegen() == MaxRegrowingLayers() && topLayerAppearRenderer && MayRunRoutines())
    topLayerFade = Start(AnimateTopLayerRegeneration());
  StopPreRegenerateEffect();
}

void RegrowingRenderer::SilentChangeOfLayers(int newLayers) {
  AbstractBlockerRenderer::SilentChangeOfLayers(newLayers);
  StopPreRegenerateEffect();
}

Routine RegrowingRenderer::AnimateTopLayerRegeneration() {
  // Leaves the new layer out of the normal picture while the overlay fades in above it. Alpha
  // grows by the frame time, so the fade takes about one second, and topLayerRegenAnimTime is
  // added after it.
  ShowRegrowingLayers(LayersRegen() - 1);
  for (float alpha = 0; alpha < 1; alpha += GetWorld().clock.frameTime) {
    SetTopLayerAlpha(alpha);
    co_await NextFrame();
  }
  SetTopLayerAlpha(1);
  co_await Seconds(topLayerRegenAnimTime);
  // The full picture is switched on before the overlay is hidden, so the top layer doesn't vanish
  // in between.
  ShowRegrowingLayers(LayersRegen());
  SetTopLayerAlpha(0);
}

void RegrowingRenderer::SetTopLayerAlpha(float alpha) {
  if (!topLayerAppearRenderer) return;
  topLayerAppearRenderer->visible = alpha > 0;
  if (alpha > 0) topLayerAppearRenderer->OwnMaterial().SetNumber("_Alpha", alpha);
}

// ---- Warning before a layer grows back ----

void RegrowingRenderer::OneTurnFromRegenerating() {
  // There must be a regrowing layer left and a layer missing. Starting from 4 layers with 2 rocks,
  // only 3 layers qualify: 4 is complete and 2 leaves just rocks.
  if (LayersRegen() > 0 && layers < totalLayers) StartPreRegenerateEffect();
}

void RegrowingRenderer::StartPreRegenerateEffect() {
  // Both the event and OneTurnFromRegenerating can ask for the warning, so a second request does
  // nothing while one is held.
  if (!preRegenPart && readyToRegenParticle)
    preRegenPart = SpawnAmongEffects(*readyToRegenParticle, Place().Position());
}

void RegrowingRenderer::StopPreRegenerateEffect() {
  // Clears the member at once, so a new warning can start while the old one is still fading out.
  // This also makes repeated calls harmless.
  const Ref<SceneObject> warning = std::exchange(preRegenPart, nullptr);
  if (!warning || warning->IsMarkedForDestruction()) return;
  for (ParticleSystem* particles : warning->FindAllInTree<ParticleSystem>()) particles->rate = 0;
  warning->DestroyAfter(3);  // leaves time for the remaining particles to disappear
}

void QuickSandRenderer::Describe(ClassDescription& is) {
  is.Extends<RegrowingRenderer>();
  is.Named("QuickSandRenderer");
  is.Field("sandSprites", &QuickSandRenderer::sandSprites);
  is.Field("removeAudioEvent", &QuickSandRenderer::removeAudioEvent);
}

void QuickSandRenderer::Init(AbstractTile& tile) {
  const AtlasLoader& atlas = AtlasLoader::Active();
  // Must run before the base class's Init, which copies pointers from nonRegenSprites into the
  // rock renderers. Sprites that the atlas doesn't have keep their original.
  for (std::vector<const Sprite*>* looks : {&sandSprites, &nonRegenSprites})
    for (const Sprite*& look : *looks)
      if (const Sprite* inPlay = look ? atlas.GetGameSpriteFromAtlas(look->path) : nullptr) look = inPlay;
  RegrowingRenderer::Init(tile);
}

void QuickSandRenderer::ShowRegrowingLayers(int count) {
  if (spriteRenderer) spriteRenderer->SetEnabled(count > 0);
  ShowSpriteFor(count, sandSprites);
}

void QVGrowerRegenerableRenderer::Describe(ClassDescription& is) {
  is.Extends<RegrowingRenderer>();
  is.Named("QVGrowerRegenerableRenderer");
  is.Field("LOW_Prefabs", &QVGrowerRegenerableRenderer::LOW_Prefabs);
  is.Field("HI_Prefabs", &QVGrowerRegenerableRenderer::HI_Prefabs);
  is.Field("rockHitAudioEvent", &QVGrowerRegenerableRenderer::rockHitAudioEvent);
  is.Field("sandHitAudioEvent", &QVGrowerRegenerableRenderer::sandHitAudioEvent);
  is.Field("growAudioEvent", &QVGrowerRegenerableRenderer::regen_AudioEvent);
}

void QVGrowerRegenerableRenderer::WhenCreated() {
  // Both flames are made once and later only switched on or off, so a fire keeps its look as it
  // shrinks and regrows.
  regenGOs = {MakeOneOf(LOW_Prefabs), MakeOneOf(HI_Prefabs)};
  RegrowingRenderer::WhenCreated();
}

SceneObject* QVGrowerRegenerableRenderer::MakeOneOf(const std::vector<Ref<SceneObject>>& flames) {
  // An empty list or an unset entry gives null, and ShowRegrowingLayers then skips that flame.
  if (flames.empty()) return nullptr;
  const Ref<SceneObject>& model = GetWorld().looks.Pick(flames);
  if (!model) return nullptr;
  SceneObject& flame = GetWorld().Instantiate(*model, &Object());
  flame.Place().SetLocalPosition(model->Place().LocalPosition());
  return &flame;
}

void QVGrowerRegenerableRenderer::ShowRegrowingLayers(int count) {
  // The flames replace each other instead of adding up: 0 shows neither, 1 the low one, 2 or more
  // the high one.
  if (regenGOs[0]) regenGOs[0]->SetActive(count == 1);
  if (regenGOs[1]) regenGOs[1]->SetActive(count > 1);
}

// A fire that loses a layer shows the warning immediately, not just one move before it grows back.
void QVGrowerRegenerableRenderer::HitBlocker() {
  RegrowingRenderer::HitBlocker();
  // Has to follow the base call, which ends by stopping the warning. Nothing starts if the hit
  // left only rocks.
  OneTurnFromRegenerating();
}

}  // namespace qv
