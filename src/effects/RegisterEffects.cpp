/*
 * Fills three class registries, kept apart by their base class: components that can sit on
 * objects, rules for two combined power tiles, and actions for combinations. Nothing is created
 * here; an Add call names a class as its template argument, so the class has to be declared by one
 * of the headers above. RegisterEffects has to run before content that uses one of these classes
 * is loaded.
 */
#include "effects/RegisterEffects.h"

#include "effects/accessories/BoardEffect.h"
#include "effects/accessories/HoloEffects.h"
#include "effects/accessories/PipeParticleRotationController.h"
#include "effects/accessories/ShieldEffect.h"
#include "effects/base/DestroyEffectDetector.h"
#include "effects/base/DestroyEffectSound.h"
#include "effects/base/QVParticlesColorChanger.h"
#include "effects/base/TilesTriggerListener.h"
#include "effects/bomb/QVDestroyEffect_Bomb.h"
#include "effects/boosters/BlasterDestroy.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "effects/boosters/OneColorDestroyEffect.h"
#include "effects/boosters/PairEmulations.h"
#include "effects/boosters/RandomTriggerSpawnsDestroy.h"
#include "effects/boosters/Saws.h"
#include "effects/cages/CageSweeps.h"
#include "effects/classic/ClassicBombs.h"
#include "effects/classic/ClassicColorBombs.h"
#include "effects/classic/ClassicCrystals.h"
#include "effects/classic/ClassicLines.h"
#include "effects/colorbomb/ColorBombConversions.h"
#include "effects/colorbomb/ColorBombDestructions.h"
#include "effects/creation/QVTriggerTilesSpawner.h"
#include "effects/crystal/CrystalFlights.h"
#include "effects/crystal/TargetLockGraphic.h"
#include "effects/line/CrossDirectionalEffects.h"
#include "effects/line/QVDestroyEffect_Directional.h"
#include "effects/line/QVDirectional_EffectsController.h"
#include "effects/pairs/PairRules.h"
#include "effects/pairs/TriggersCombinedController.h"
#include "effects/tags/ImitateTileModelTransformActivity.h"
#include "effects/tags/TileIncremented.h"
#include "effects/trails/AbstractTrail.h"
#include "effects/trails/BezierTrails.h"
#include "effects/trails/TrailDestroyEffects.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

// Fills the component registry in two steps, at the start and at the end, with the other two
// registries in between. The four chains don't use each other's results. DestroyEffect itself
// isn't in a list: its Describe is empty and it serves as a base for effects such as ShieldEffect.
void RegisterEffects() {
  // Each chain is a single statement, so a new class goes before its final semicolon. Similar
  // names are separate entries: listing QVDestroyEffect_Bomb doesn't cover BombDestroyEffect, so
  // dropping either one takes it away from content.
  ClassRegistry<Component>::All()
      .Add<TilesTriggerListener>()
      .Add<DestroyEffectDetector>()
      .Add<DestroyEffectSound>()
      .Add<QVParticlesColorChanger>()
      .Add<TileIncremented>()
      .Add<LayoutValueTags>()
      .Add<ImitateTileModelTransformActivity>()
      .Add<BoardEffect>()
      .Add<QVDestroyEffect_Directional>()
      .Add<QVDirectional_EffectsController>()
      .Add<QVDestroyEffect_CrossDirectional>()
      .Add<QVDestroyEffect_TripleCrossDirectional>()
      .Add<QVDestroyEffect_Bomb>()
      .Add<CagePanelSweeps>()
      .Add<IrregularCageSweeps>()
      .Add<IrregularPanelTriggerListener>()
      .Add<QVDestroyEffect_BombBomb>()
      .Add<QVDestroyEffect_BasicColorBomb>()
      .Add<QVDestroyEffect_ColorBombColorBomb>()
      .Add<QVDestroyEffect_ColorBombBomb>()
      .Add<QVDestroyEffect_ColorBombCrystalBomb>()
      .Add<QVDestroyEffect_ColorBombDirectional>()
      .Add<QVDestroyEffect_BezierCrystalBomb>()
      .Add<TargetLockGraphic>()
      .Add<BlasterDestroy>()
      .Add<DirectionalSawDestroy>()
      .Add<CrossDirectionalSawDestroy>()
      .Add<OneColorDestroyEffect>()
      .Add<RandomTriggerSpawnsDestroy>()
      .Add<J6W3_Bomb_DestroyEffect>()
      .Add<ColorBombEmulationEffect>()
      .Add<LinkAndDestroyEffect>()
      .Add<LinkAndDestroy_Link>()
      .Add<BombDestroyEffect>()
      .Add<BombBombDestroyEffect>()
      .Add<DirectionalDestroyEffect>()
      .Add<CrossDirectionalDestroyEffect>()
      .Add<CrossTripleDirectionalDestroyEffect>()
      .Add<CrystalBombDestroyEffect>()
      .Add<CrystalBombBombDestroyEffect>()
      .Add<CrystalBombCrystalBombDestroyEffect>()
      .Add<CrystalBombDirectionalDestroyEffect>()
      .Add<ColorBombDestroyEffect>()
      .Add<ColorBombBombDestroyEffect>()
      .Add<ColorBombColorBombDestroyEffect>()
      .Add<ColorBombCrystalBombDestroyEffect>()
      .Add<ColorBombDirectionalDestroyEffect>()
      .Add<TriggersCombinedController>()
      .Add<TriggerTilesSpawner>()
      .Add<QVTriggerTilesSpawner>();
  // Bombs, colour bombs, crystal bombs and directionals form 4 pairs of equals and 6 mixed pairs,
  // which makes the 10 entries here. A mixed pair is listed in one order only. A fifth kind would
  // need five more entries: one with itself and one with each of the four.
  ClassRegistry<AbstractTriggersCombined>::All()
      .Add<CombinedBombWithBomb>()
      .Add<CombinedColorBombWithBomb>()
      .Add<CombinedColorBombWithColorBomb>()
      .Add<CombinedColorBombWithCrystalBomb>()
      .Add<CombinedColorBombWithDirectional>()
      .Add<CombinedCrystalBombWithBomb>()
      .Add<CombinedCrystalBombWithCrystalBomb>()
      .Add<CombinedCrystalBombWithDirectional>()
      .Add<CombinedDirectionalWithBomb>()
      .Add<CombinedDirectionalWithDirectional>();
  // One spawning action for each of the four kinds that the rules above combine. They have a base
  // class of their own, so adding them here doesn't put them into the component registry.
  ClassRegistry<AbstractActionForCombinations>::All()
      .Add<SpawnColorBomb>()
      .Add<SpawnBomb>()
      .Add<SpawnDirectionalDestroy>()
      .Add<SpawnCrystalBomb>();

  // Not used by the game yet.
  ClassRegistry<Component>::All()
      .Add<QVSpecificParticlesColorChanger>()
      .Add<RectLineTrailFixedTime>()
      .Add<BezierTrail>()
      .Add<BezierTrailFixedTime>()
      .Add<TrailLinearDestroyEffect>()
      .Add<TrailBezierDestroyEffect>()
      .Add<TileDestroyEffect>()
      .Add<HoloTriggerDestroyEffectController>()
      .Add<HoloTileBreakEffectController>()
      .Add<PipeParticleRotationController>()
      .Add<ShieldEffect>()
      .Add<QVDestroyEffect_BasicCrystalBomb>();
}

}  // namespace qv
