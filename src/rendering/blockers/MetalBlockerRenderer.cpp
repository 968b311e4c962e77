/*
 * Draws blockers that have one scene object per layer by switching these objects on and off as the
 * layer count changes. The crate shows a stack and can give each layer a random sprite when it is
 * set up. The bars show either a stack or only the top layer, and choose their particles by the
 * number of layers left.
 */
#include "rendering/blockers/MetalBlockerRenderer.h"

#include "board/AbstractTile.h"
#include "effects/tags/ImitateTileModelTransformActivity.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void MultipleLayerSprites::Describe(ClassDescription& is) {
  is.Field("layerSprites", &MultipleLayerSprites::layerSprites);
}

void MetalBlockerRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractBlockerRenderer>();
  is.Named("MetalBlockerRenderer");
  is.Field("texLayerGraphics", &MetalBlockerRenderer::texLayerGraphics);
  is.Field("multipleLayerSprites", &MetalBlockerRenderer::multipleLayerSprites);
  is.Field("hitParticles", &MetalBlockerRenderer::hitParticles);
  is.Field("destroyParticles", &MetalBlockerRenderer::destroyParticles);
}

void MetalBlockerRenderer::Init(AbstractTile& tile) {
  AbstractBlockerRenderer::Init(tile);
  if (!multipleLayerSprites.empty()) MixSpriteOptions();
}

void MetalBlockerRenderer::MixSpriteOptions() {
  for (std::size_t i = 0; i < texLayerGraphics.size(); ++i) {
    // Picks anew for each layer, so one crate can mix sets: layer 0 from the second set, layer 1
    // from the first. If the chosen set is too short for this layer, the object keeps its sprite.
    const auto& sprites = GetWorld().looks.Pick(multipleLayerSprites).layerSprites;
    if (i < sprites.size()) texLayerGraphics[i]->Find<SpriteRenderer>()->sprite = sprites[i];
  }
}

void MetalBlockerRenderer::SetGraphicToShow() {
  int layer = 0;
  // The lowest object stays visible even at zero layers. With two layers and three objects, the
  // first two are shown.
  for (const Ref<SceneObject>& graphic : texLayerGraphics) graphic->SetActive(layer++ < std::max(layers, 1));
}

void MetalGemBlockerRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractBlockerRenderer>();
  is.Named("MetalGemBlockerRenderer");
  is.Field("renderersArray", &MetalGemBlockerRenderer::renderersArray);
  is.Field("swapsRenderers", &MetalGemBlockerRenderer::swapsRenderers);
  is.Field("useDestroyEffectOnLoseLayer", &MetalGemBlockerRenderer::useDestroyEffectOnLoseLayer);
  is.Field("particleIdle", &MetalGemBlockerRenderer::particleIdle);
  is.Field("particleBreak", &MetalGemBlockerRenderer::particleBreak);
  is.Field("multiParticleBreak", &MetalGemBlockerRenderer::multiParticleBreak);
}

void MetalGemBlockerRenderer::Init(AbstractTile& tile) {
  AbstractBlockerRenderer::Init(tile);
  Object().SetParent(&tile.Object(), false);
  if (auto* imitation = Object().Find<ImitateTileModelTransformActivity>()) imitation->InitComponent();
}

void MetalGemBlockerRenderer::SetGraphicToShow() {
  // Limits the count to the objects there are. With five layers and three objects, top is 3;
  // without the limit, swapsRenderers would find no match and hide them all. At zero layers all
  // are hidden.
  const int top = std::min(layers, static_cast<int>(renderersArray.size()));
  int layer = 0;
  for (const Ref<SceneObject>& graphic : renderersArray) {
    ++layer;
    graphic->SetActive(swapsRenderers ? layer == top : layer <= top);
  }
}

void MetalGemBlockerRenderer::HasAppeared() {
  AbstractBlockerRenderer::HasAppeared();
  if (particleIdle) particleIdle->SetActive(true);
}

void MetalGemBlockerRenderer::LoseLayerEffect() {
  if (useDestroyEffectOnLoseLayer) DestroyEffect();
  DestroyEffect();
}

void MetalGemBlockerRenderer::DestroyEffect() {
  // A single template takes precedence over the list. The list is indexed by the layers left after
  // the hit, so going from 3 to 2 uses entry 2, and the last hit uses entry 0.
  if (particleBreak)
    LaunchParticle(particleBreak);
  else if (layers >= 0 && layers < std::ssize(multiParticleBreak))
    LaunchParticle(multiParticleBreak[static_cast<std::size_t>(layers)]);
}

}  // namespace qv
