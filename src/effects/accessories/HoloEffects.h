#pragma once

#include "effects/base/DestroyEffect.h"

namespace qv {

class SpriteRenderer;

// A purely visual effect, which destroys nothing.
class TileDestroyEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  void InitAndLaunchEffect(AbstractTile*, const EffectParameters&) override {}
};

// Shows an effect in its owner's colour at the owner's position. Set ownerTile before the first frame.
class HoloTriggerDestroyEffectController : public TileDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // The template for colour 1 comes first.
  std::vector<Ref<SceneObject>> DestroyEffectsPrefabsArray;

  void WhenStarted() override;
};

// Fades out the sprite of a broken tile.
class HoloTileBreakEffectController : public Component {
 public:
  static void Describe(ClassDescription& is);

  float timeForSpriteToFade = 0;  // seconds
  Ref<SpriteRenderer> spriteToFade;

  void WhenStarted() override;
};

}  // namespace qv
