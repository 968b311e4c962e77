#pragma once

#include "rendering/blockers/AbstractBlockerRenderer.h"

namespace qv {

// One look of a blocker: a sprite for each of its layers, the lowest first.
struct MultipleLayerSprites {
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> layerSprites;
};

// A crate whose layers lie on top of each other. Sparks fly at each hit, and its plates at the last.
class MetalBlockerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> texLayerGraphics;          // one object a layer, the lowest first
  std::vector<MultipleLayerSprites> multipleLayerSprites;  // each layer takes one of these looks
  Ref<SceneObject> hitParticles;                           // templates
  Ref<SceneObject> destroyParticles;

  void Init(AbstractTile& tile) override;
  void LoseLayerEffect() override { layers > 0 ? LaunchParticle(hitParticles) : DestroyEffect(); }
  void DestroyEffect() override { LaunchParticle(destroyParticles); }

 protected:
  void SetGraphicToShow() override;

 private:
  void MixSpriteOptions();
};

// The bars around a gem. They stand beside the tile's model, so that what shakes the gem leaves them still.
class MetalGemBlockerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> renderersArray;  // one object a layer, the lowest first
  bool swapsRenderers = false;                   // only the topmost layer shows
  bool useDestroyEffectOnLoseLayer = false;      // twice as much flies off
  Ref<SceneObject> particleIdle;                 // below the drawing; plays once that has appeared
  // Templates of what flies off: one for all hits, or else one for each number of layers that are left.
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
