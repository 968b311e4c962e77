#pragma once

#include <vector>

#include "rendering/tiles/AbstractTileRenderer.h"

namespace qv {

class ParticleSystem;
class SpriteRenderer;

// A tile's drawing that consists of a sprite and perhaps particles. It appears by becoming solid; its
// particles begin after that.
class TileSpriteRenderer : public AbstractTileRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> particlesObject;  // the template of what flies off at a hit, for the kinds that take hits

  void WhenCreated() override;

 protected:
  void ExecuteAppearEffect() override;
  // Lets the sprite become solid, then switches the particles on.
  void FadeIn(float seconds, float delay = 0);
  void SetParticlesActive(bool on);

  Ref<SpriteRenderer> spriteRenderer;
  std::vector<Ref<ParticleSystem>> tileParticles;
};

}  // namespace qv
