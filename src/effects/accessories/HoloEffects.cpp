/*
 * Holds small visuals that start by themselves in WhenStarted: one spawns a template chosen by the
 * owner's colour, the other fades out a sprite.
 */
#include "effects/accessories/HoloEffects.h"

#include "board/AbstractTile.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void TileDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<DestroyEffect>();
  is.Named("TileDestroyEffect");
}

void HoloTriggerDestroyEffectController::Describe(ClassDescription& is) {
  is.Extends<TileDestroyEffect>();
  is.Named("HoloTriggerDestroyEffectController");
  is.Field("DestroyEffectsPrefabsArray", &HoloTriggerDestroyEffectController::DestroyEffectsPrefabsArray);
}

void HoloTriggerDestroyEffectController::WhenStarted() {
  if (!ownerTile) return;
  // Colour 1 uses index 0. Colour 0 gives -1, which becomes a huge unsigned number, so the single
  // range test below rejects it as well as colours beyond the array.
  const auto place = static_cast<std::size_t>(ownerTile->tileColor - 1);
  if (place >= DestroyEffectsPrefabsArray.size() || !DestroyEffectsPrefabsArray[place])
    return LogError("{} has no effect for colour {}", Object().name, ownerTile->tileColor);
  const Transform& owner = ownerTile->Place();
  // The new object goes under the effects pool and not under this one, so it doesn't depend on how
  // long this object lives.
  GetWorld().Instantiate(*DestroyEffectsPrefabsArray[place], owner.Position(), owner.Rotation(),
                         EffectsPool());
}

void HoloTileBreakEffectController::Describe(ClassDescription& is) {
  is.Named("HoloTileBreakEffectController");
  is.Field("timeForSpriteToFade", &HoloTileBreakEffectController::timeForSpriteToFade);
  is.Field("spriteToFade", &HoloTileBreakEffectController::spriteToFade, is.FROM_TREE);
}

void HoloTileBreakEffectController::WhenStarted() { FadeTo(spriteToFade, 0, timeForSpriteToFade); }

}  // namespace qv
