#pragma once

#include "rendering/blockers/AbstractBlockerRenderer.h"

// Renderers for blockers that are drawn with a single sprite, which depends on the number of layers. In each
// list of sprites, the first one is for one layer.

namespace qv {

class BlockerGrowerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> texLayerGraphics;
  Ref<SceneObject> destroyParticles;  // spawned when the last layer is removed; particlesObject by default

  void LoseLayerEffect() override {
    LaunchParticle(layers < 1 && destroyParticles ? destroyParticles : particlesObject);
  }

 protected:
  void SetGraphicToShow() override { ShowSpriteFor(layers, texLayerGraphics); }
};

// Draws the sand in front of a sunken blocker.
class QuickSandCageRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> layersSprites;

 protected:
  void SetGraphicToShow() override { ShowSpriteFor(layers, layersSprites); }
};

// The sparks to the left and right of one battery cell of a charging post.
struct DoubleParticle {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> particleLeft;
  Ref<SceneObject> particleRight;
};

// Draws a charging post. Battery cells that are still full emit sparks.
class QVBrivoChargerRenderer : public BlockerGrowerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DoubleParticle> particleLayers;

 protected:
  void SetGraphicToShow() override;
  void HasAppeared() override;

 private:
  bool hasAppearanceFinished = false;
};

}  // namespace qv
