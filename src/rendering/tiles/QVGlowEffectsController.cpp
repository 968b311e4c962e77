#include "rendering/tiles/QVGlowEffectsController.h"

#include "core/collections/ListExtensions.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

const EnumNames& NamesOf(QVGlowEffectType) {
  static const EnumNames names{"BRIGHT_GLOW", "ELECTRIC_GLOW", "DIRECTIONAL_GLOW"};
  return names;
}

void QVGlowEffectsController::QVGlowEffectConfig::Describe(ClassDescription& is) {
  is.Field("type", &QVGlowEffectConfig::type);
  is.Field("sprite", &QVGlowEffectConfig::sprite);
  is.Field("localScale", &QVGlowEffectConfig::localScale);
  is.Field("sortingLayer", &QVGlowEffectConfig::sortingLayer);
  is.Field("sortingOrder", &QVGlowEffectConfig::sortingOrder);
}

void QVGlowEffectsController::Describe(ClassDescription& is) {
  is.Named("QVGlowEffectsController");
  is.Field("configs", &QVGlowEffectsController::configs);
  is.Field("activationTime", &QVGlowEffectsController::activationTime);
  is.Field("glowRenderer", &QVGlowEffectsController::glowRenderer);
}

void QVGlowEffectsController::WhenCreated() {
  glowRenderer->color.a = 0;
  glowRenderer->Object().SetActive(false);
}

void QVGlowEffectsController::ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction) {
  SceneObject& glow = glowRenderer->Object();
  glow.SetActive(true);
  if (const QVGlowEffectConfig* config = FirstWith(configs, &QVGlowEffectConfig::type, type)) {
    glowRenderer->sprite = config->sprite;
    glowRenderer->sortingLayer = config->sortingLayer;
    glowRenderer->order = config->sortingOrder;
    glow.Place().SetLocalScale(config->localScale);
    // LinkAndDestroyEffect mirrors left and right: for a link to the right, the direction is LEFT.
    const bool isDirected = type == QVGlowEffectType::DIRECTIONAL_GLOW;
    glow.Place().SetLocalAngles({0, 0, isDirected ? 180 - 45 * static_cast<float>(direction) : 0});
  }
  Fade(1);
}

void QVGlowEffectsController::DeactivateGlow() {
  Fade(0).Then(this, [this] { glowRenderer->Object().SetActive(false); });
}

// Kills the previous fade, whose callback would otherwise deactivate a glow that has been turned on again.
Tween& QVGlowEffectsController::Fade(float alpha) {
  fade.Kill();
  return fade = FadeTo(glowRenderer, alpha, activationTime).Ease(LINEAR);
}

}  // namespace qv
