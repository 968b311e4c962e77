#pragma once

#include "effects/base/DestroyEffect.h"

namespace qv {

class SpriteRenderer;

// An effect that only is there: it destroys nothing.
class TileDestroyEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  void InitAndLaunchEffect(AbstractTile*, const EffectParameters&) override {}
};

// Shows an effect of its owner's colour where that stands. The owner is set before the first frame.
class HoloTriggerDestroyEffectController : public TileDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // The first one is for colour 1.
  std::vector<Ref<SceneObject>> DestroyEffectsPrefabsArray;

  void WhenStarted() override;
};

// Lets the picture of a broken tile fade.
class HoloTileBreakEffectController : public Component {
 public:
  static void Describe(ClassDescription& is);

  float timeForSpriteToFade = 0;  // seconds
  Ref<SpriteRenderer> spriteToFade;

  void WhenStarted() override;
};

}  // namespace qv
