/*
 * Prepares a tile's sprite and particles for its appearance and then shows them. With an appear
 * effect, the sprite starts transparent and the particles inactive until ExecuteAppearEffect
 * starts the fade; otherwise both are simply switched on. The particle list has to be filled
 * before SetParticlesActive is called, because that method works only on the list.
 */
#include "rendering/tiles/TileSpriteRenderer.h"

#include <algorithm>

#include "board/Match3BoardRenderer.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void TileSpriteRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractTileRenderer>();
  is.Named("TileSpriteRenderer");
  is.Field("particlesObject", &TileSpriteRenderer::particlesObject);
}

void TileSpriteRenderer::WhenCreated() {
  AbstractTileRenderer::WhenCreated();
  spriteRenderer = Object().Find<SpriteRenderer>();
  for (ParticleSystem* particles : Object().FindAllInTree<ParticleSystem>(Search::ALL))
    tileParticles.push_back(particles);
  // The maximum is shared by all tiles and only grows here: appear times of 0.3 and 0.5 leave 0.5.
  Match3BoardRenderer::maxAppearTime = std::max(Match3BoardRenderer::maxAppearTime, appearTime);
  SetParticlesActive(!hasAppearEffect);
  if (hasAppearEffect && spriteRenderer) spriteRenderer->color.a = 0;
}

void TileSpriteRenderer::ExecuteAppearEffect() {
  if (hasAppearEffect) return FadeIn(appearTime);
  if (spriteRenderer) spriteRenderer->color.a = 1;
  SetParticlesActive(true);
}

void TileSpriteRenderer::FadeIn(float seconds, float delay) {
  if (!spriteRenderer) return;
  // The particles wait for the end of the fade, so FadeIn(0.5, 0.2) activates them after about 0.7
  // seconds.
  FadeTo(spriteRenderer, 1, seconds).Delay(delay).Then(this, [this] { SetParticlesActive(true); });
}

void TileSpriteRenderer::SetParticlesActive(bool on) {
  for (const Ref<ParticleSystem>& particles : tileParticles)
    if (particles) particles->Object().SetActive(on);
}

}  // namespace qv
