/*
 * Picks a blocker's sprite from its layer count and, for charging posts, also switches the sparks
 * of each cell. The sparks wait for the appear effect, while the sprite is right from the start.
 */
#include "rendering/blockers/LayerSpriteRenderers.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

void BlockerGrowerRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractBlockerRenderer>();
  is.Named("BlockerGrowerRenderer");
  is.Field("texLayerGraphics", &BlockerGrowerRenderer::texLayerGraphics);
  is.Field("destroyParticles", &BlockerGrowerRenderer::destroyParticles);
}

void QuickSandCageRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractBlockerRenderer>();
  is.Named("QuickSandCageRenderer");
  is.Field("layersSprites", &QuickSandCageRenderer::layersSprites);
}

void DoubleParticle::Describe(ClassDescription& is) {
  is.Field("particleLeft", &DoubleParticle::particleLeft);
  is.Field("particleRight", &DoubleParticle::particleRight);
}

void QVBrivoChargerRenderer::Describe(ClassDescription& is) {
  is.Extends<BlockerGrowerRenderer>();
  is.Named("QVBrivoChargerRenderer");
  is.Field("particleLayers", &QVBrivoChargerRenderer::particleLayers);
}

void QVBrivoChargerRenderer::SetGraphicToShow() {
  BlockerGrowerRenderer::SetGraphicToShow();
  if (!hasAppearanceFinished) return;
  int layer = 0;
  for (const DoubleParticle& sparks : particleLayers) {
    // With two layers and three cells, cells 0 and 1 emit sparks and cell 2 is off.
    const bool isFull = layer++ < layers;
    for (const Ref<SceneObject>& side : {sparks.particleLeft, sparks.particleRight})
      if (side) side->SetActive(isFull);
  }
}

void QVBrivoChargerRenderer::HasAppeared() {
  // Must be set before the redraw below, which would otherwise return before it reaches the
  // sparks.
  hasAppearanceFinished = true;
  SetGraphicToShow();
}

}  // namespace qv
