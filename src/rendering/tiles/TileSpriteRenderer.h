#pragma once

#include <vector>

#include "rendering/tiles/AbstractTileRenderer.h"

namespace qv {

class ParticleSystem;
class SpriteRenderer;

// Draws a tile with a sprite and optional particles. The appear effect fades in the sprite and then starts
// the particles.
class TileSpriteRenderer : public AbstractTileRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> particlesObject;  // template of the hit particles, for tiles that can be hit

  void WhenCreated() override;

 protected:
  void ExecuteAppearEffect() override;
  // Fades in the sprite, then activates the particles.
  void FadeIn(float seconds, float delay = 0);
  void SetParticlesActive(bool on);

  Ref<SpriteRenderer> spriteRenderer;
  std::vector<Ref<ParticleSystem>> tileParticles;
};

}  // namespace qv
