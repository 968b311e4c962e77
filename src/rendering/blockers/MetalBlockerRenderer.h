#pragma once

#include "rendering/blockers/AbstractBlockerRenderer.h"

namespace qv {

// One set of sprites for a blocker, with one sprite per layer, lowest layer first.
struct MultipleLayerSprites {
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> layerSprites;
};

// Draws a crate whose layers are stacked on top of each other. Each hit emits sparks, and the last one breaks
// the crate into pieces.
class MetalBlockerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> texLayerGraphics;          // one object per layer, lowest first
  std::vector<MultipleLayerSprites> multipleLayerSprites;  // each layer uses a random set from this list
  // Particle templates.
  Ref<SceneObject> hitParticles;
  Ref<SceneObject> destroyParticles;

  void Init(AbstractTile& tile) override;
  void LoseLayerEffect() override { layers > 0 ? LaunchParticle(hitParticles) : DestroyEffect(); }
  void DestroyEffect() override { LaunchParticle(destroyParticles); }

 protected:
  void SetGraphicToShow() override;

 private:
  void MixSpriteOptions();
};

// Draws the metal bars in front of a tile. The bars are a child of the tile itself instead of its model, so
// that they don't move when the model shakes.
class MetalGemBlockerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> renderersArray;  // one object per layer, lowest first
  bool swapsRenderers = false;                   // only show the topmost layer
  bool useDestroyEffectOnLoseLayer = false;      // spawn twice as many particles per hit
  Ref<SceneObject> particleIdle;                 // child object, activated after the appear effect
  // Particle templates: either one for all hits, or one for each number of remaining layers.
  Ref<SceneObject> particleBreak;
  std::vector<Ref<SceneObject>> multiParticleBreak;

  void Init(AbstractTile& tile) override;
  void LoseLayerEffect() override;
  void DestroyEffect() override;

 protected:
  void SetGraphicToShow() override;
  void HasAppeared() override;
};

}  // namespace qv
