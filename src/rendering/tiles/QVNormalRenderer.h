#pragma once

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class MeshRenderer;

// Draws an ordinary tile. The tile appears with a small particle burst and a pop-up animation.
class QVNormalRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> appearParticlesPrefab;

  void WhenCreated() override;

 protected:
  void ExecuteAppearEffect() override;
  // Returns the delay between the particle burst and the sprite, as a fraction of appearTime.
  virtual float BurstLead() const { return 0; }

 private:
  std::vector<Ref<MeshRenderer>> meshRenderers;  // hidden until the tile appears
};

// Draws a power tile, whose sprite appears shortly after the particle burst.
class QVTriggerRenderer : public QVNormalRenderer {
 public:
  static void Describe(ClassDescription& is);

 protected:
  float BurstLead() const override { return 1 / 8.0f; }
};

}  // namespace qv
