#pragma once

#include "rendering/blockers/AbstractBlockerRenderer.h"

// Blockers that are one sprite, another for each number of layers. The first of a list is for one layer.

namespace qv {

class BlockerGrowerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> texLayerGraphics;
  Ref<SceneObject> destroyParticles;  // what flies off with the last layer, if not the same as before

  void LoseLayerEffect() override {
    LaunchParticle(layers < 1 && destroyParticles ? destroyParticles : particlesObject);
  }

 protected:
  void SetGraphicToShow() override { ShowSpriteFor(layers, texLayerGraphics); }
};

// The sand in front of a sunken blocker.
class QuickSandCageRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> layersSprites;

 protected:
  void SetGraphicToShow() override { ShowSpriteFor(layers, layersSprites); }
};

// The sparks on both sides of one of a charger's cells.
struct DoubleParticle {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> particleLeft;
  Ref<SceneObject> particleRight;
};

// A charging post: the cells that are still full throw sparks.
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
