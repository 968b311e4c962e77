#pragma once

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class MeshRenderer;

// The drawing of an ordinary tile. A small burst announces it, and its animator lets it pop up.
class QVNormalRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> appearParticlesPrefab;

  void WhenCreated() override;

 protected:
  void ExecuteAppearEffect() override;
  // How long the sprite waits for its burst, as a part of the time that it takes to appear.
  virtual float BurstLead() const { return 0; }

 private:
  std::vector<Ref<MeshRenderer>> meshRenderers;  // hidden until the tile appears
};

// That of a power tile, which comes out of its burst.
class QVTriggerRenderer : public QVNormalRenderer {
 public:
  static void Describe(ClassDescription& is);

 protected:
  float BurstLead() const override { return 1 / 8.0f; }
};

}  // namespace qv
