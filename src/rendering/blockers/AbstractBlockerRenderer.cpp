/*
 * Keeps a renderer's own count of a blocker's layers and turns each change into graphics,
 * particles and sound. Init copies the count from the tile; after that, hits and regrowth change
 * it here by one, and SilentChangeOfLayers overwrites it without effects. Subclasses read the
 * count in SetGraphicToShow, so it is updated before each redraw.
 */
#include "rendering/blockers/AbstractBlockerRenderer.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void AbstractBlockerRenderer::Describe(ClassDescription& is) {
  is.Extends<TileSpriteRenderer>();
  is.Field("hit_AudioEvent", &AbstractBlockerRenderer::hit_AudioEvent);
  is.Field("destroy_AudioEvent", &AbstractBlockerRenderer::destroy_AudioEvent);
  is.Field("regen_AudioEvent", &AbstractBlockerRenderer::regen_AudioEvent);
}

void InmortalBlockerRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractBlockerRenderer>();
  is.Named("InmortalBlockerRenderer");
}

// ---- Appear effect ----

void AbstractBlockerRenderer::WhenCreated() {
  // The alphas must be read before SetOpacity(0) below, or the fade would have only zeros to
  // return to. Without an appear effect the list stays empty and SetOpacity changes nothing.
  if (hasAppearEffect)
    for (SpriteRenderer* picture : Object().FindAllInTree<SpriteRenderer>(Search::ALL))
      pictures.emplace_back(picture, picture->color.a);
  TileSpriteRenderer::WhenCreated();
  SetOpacity(0);
}

void AbstractBlockerRenderer::SetOpacity(float fraction) {
  for (const auto& [picture, alpha] : pictures)
    if (picture) picture->color.a = alpha * fraction;
}

void AbstractBlockerRenderer::Init(AbstractTile& tile) {
  TileSpriteRenderer::Init(tile);
  auto* blocker = dynamic_cast<BlockerTile*>(&tile);
  // Lets the tile reach this renderer. A tile that isn't a BlockerTile is drawn as having one
  // layer.
  if (blocker) blocker->blockerRenderer = this;
  layers = blocker ? blocker->NumLayers() : 1;
  SetGraphicToShow();
}

void AbstractBlockerRenderer::ExecuteAppearEffect() {
  if (!hasAppearEffect) return HasAppeared();
  Animate(this, 0.0f, 1, appearTime, [this](float fraction) { SetOpacity(fraction); }).Then(this, [this] {
    HasAppeared();
  });
}

// ---- Losing and regaining layers ----

void AbstractBlockerRenderer::HitBlocker() {
  --layers;
  LoseLayerEffect();
  const bool isLast = layers < 1 && !destroy_AudioEvent.empty();
  AudioEventsBroadcaster::SendAudioEvent(isLast ? destroy_AudioEvent : hit_AudioEvent);
  // After the last hit the graphic is neither redrawn nor made to flinch.
  if (layers < 1) return;
  SetGraphicToShow();
  Flinch();
}

void AbstractBlockerRenderer::RegenBlocker() {
  ++layers;
  WinLayerEffect();
  AudioEventsBroadcaster::SendAudioEvent(regen_AudioEvent);
}

void AbstractBlockerRenderer::SilentChangeOfLayers(int newLayers) {
  layers = newLayers;
  SetGraphicToShow();
}

// ---- Helpers for subclasses ----

void AbstractBlockerRenderer::LaunchParticle(const Ref<SceneObject>& model) const {
  if (SceneObject* shown = ShowOnBoard(model, Place().Position(), 3)) shown->SetActive(true);
}

void AbstractBlockerRenderer::ShowSpriteFor(int count, const std::vector<const Sprite*>& sprites) {
  if (spriteRenderer && count >= 1 && count <= std::ssize(sprites))
    spriteRenderer->sprite = sprites[static_cast<std::size_t>(count - 1)];
}

void AbstractBlockerRenderer::Flinch() {
  // Ends a flinch that is still running, so that two quick hits don't animate the scale at once.
  flinch.Complete();
  flinch = PunchScale(this, {0.12f, -0.14f, 0}, 0.28f);
}

}  // namespace qv
