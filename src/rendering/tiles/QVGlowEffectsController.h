#pragma once

#include <vector>

#include "board/ITileGlow.h"
#include "platform/animate/Tween.h"
#include "platform/base/Math.h"
#include "platform/describe/EnumNames.h"
#include "platform/draw/Layers.h"
#include "platform/object/Component.h"

namespace qv {

class Sprite;
class SpriteRenderer;

const EnumNames& NamesOf(QVGlowEffectType);

// The glow over a tile, which effects can turn on and off. Add it to the same object as the tile's renderer.
// Each type of glow has its own sprite.
class QVGlowEffectsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  struct QVGlowEffectConfig {
    static void Describe(ClassDescription& is);

    QVGlowEffectType type = QVGlowEffectType::BRIGHT_GLOW;
    const Sprite* sprite = nullptr;
    vec3 localScale{1, 1, 1};
    SortingLayer sortingLayer;
    int sortingOrder = 0;
  };

  std::vector<QVGlowEffectConfig> configs;
  float activationTime = 0.35f;  // seconds to fade in or out
  Ref<SpriteRenderer> glowRenderer;

  void WhenCreated() override;

  void ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction);
  void DeactivateGlow();

 private:
  Tween& Fade(float alpha);

  Tween fade;
};

}  // namespace qv
