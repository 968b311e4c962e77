/*
 * Fills two class registries, one for state scripts and one for components, with the classes that
 * draw the board and the effects, labels, sounds and camera behaviour around it. The work is one
 * function of chained Add calls, which names each class as a template argument, so the class must
 * be declared by a header included above. The function keeps no state and returns nothing; its
 * whole result is what the registries hold afterwards. The fields of a class are not listed here
 * but in its own static Describe method, so a new field needs no change in this function.
 */
#include "rendering/RegisterRendering.h"

#include "core/CameraShake.h"
#include "platform/animate/StateScript.h"
#include "platform/describe/ClassRegistry.h"
#include "rendering/blockers/LayerSpriteRenderers.h"
#include "rendering/blockers/MetalBlockerRenderer.h"
#include "rendering/blockers/PlainRenderers.h"
#include "rendering/blockers/QVBlockerGrowerRenderer.h"
#include "rendering/blockers/RegrowingRenderers.h"
#include "rendering/cages/CagePanelRenderer.h"
#include "rendering/cages/IrregularCoverRenderer.h"
#include "rendering/cages/PanelDecorator.h"
#include "rendering/cameras/BlowShake.h"
#include "rendering/cameras/CalmBoardPace.h"
#include "rendering/cameras/HorizontalFOVCamera.h"
#include "rendering/cameras/Match3BoardAlign.h"
#include "rendering/cameras/OrientationListener.h"
#include "rendering/cameras/RenderCameraFade.h"
#include "rendering/cameras/RenderTextureBuilder.h"
#include "rendering/cameras/ResizeCamera.h"
#include "rendering/cameras/ScaleToCamera.h"
#include "rendering/cells/BackgroundBoardPieceRenderer.h"
#include "rendering/cells/BattleBoardPieceRenderer.h"
#include "rendering/cells/BoardLook.h"
#include "rendering/cells/EdgeBackgroundBoardPieceRenderer.h"
#include "rendering/cells/MegaBoardShades.h"
#include "rendering/collecting/DropRenderer.h"
#include "rendering/collecting/MissionTileGraphicController.h"
#include "rendering/collecting/QVConnectionRenderer.h"
#include "rendering/floors/FloorRenderers.h"
#include "rendering/hints/MatchGlow.h"
#include "rendering/hints/QVHintsRenderer.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "rendering/labels/ScoreSpawner.h"
#include "rendering/labels/ScoreTextControllers.h"
#include "rendering/particles/ModelTouches.h"
#include "rendering/particles/ParticleSystemManager.h"
#include "rendering/sound/BasicTileAudioLibrary.h"
#include "rendering/sound/QvGameplayAudioEventsBroadcaster.h"
#include "rendering/surfaces/QVBlockerGrowerRenderer_v2.h"
#include "rendering/surfaces/QVNeighbourRender.h"
#include "rendering/tiles/QVGlowEffectsController.h"
#include "rendering/tiles/QVNormalRenderer.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "rendering/tiles/QVTileGraphicController.h"
#include "rendering/tiles/QVTileRendererAnimatorOptimization.h"
#include "rendering/tiles/RendererController.h"
#include "rendering/tiles/SwapOrder.h"
#include "rendering/tiles/TileBounceEffect.h"
#include "rendering/tiles/TileColorLook.h"
#include "rendering/tiles/TileRendererOktravexController.h"
#include "rendering/tiles/TileSprite.h"
#include "rendering/tiles/WithAnimatorAndMeshesRenderer.h"

namespace qv {

// A new renderer needs three things to fit in here: a static Describe that calls Named, an include
// above, and an Add below. Some headers supply several classes: LayerSpriteRenderers.h declares
// BlockerGrowerRenderer, QuickSandCageRenderer and QVBrivoChargerRenderer, and each has its own
// Add. InmortalBlockerRenderer has no include of its own, because it is declared in
// AbstractBlockerRenderer.h, which the headers of the other blocker renderers include.
void RegisterRendering() {
  // State scripts have a registry of their own, separate from that of the components. A class must
  // be added to the registry of its own kind, since the type in angle brackets selects which
  // registry is filled.
  ClassRegistry<StateScript>::All().Add<QVTileRendererAnimatorOptimization>();
  // Only classes that can be created belong here. AbstractBlockerRenderer is absent because it has
  // a pure virtual method and its Describe gives no name; its subclasses reach its fields through
  // Extends. A base class that is also used by itself is listed next to its subclasses, as
  // BlockerGrowerRenderer is beside QVBrivoChargerRenderer. Structs such as DoubleParticle are
  // only field values of a component, so they have a Describe but no Add. Similar names don't
  // imply inheritance: QVBlockerGrowerRenderer extends QVNormalRenderer, not
  // BlockerGrowerRenderer.
  ClassRegistry<Component>::All()
      .Add<PieceSpriteRenderer>()
      .Add<BoardPieceRenderer>()
      .Add<BoardLook>()
      .Add<BackgroundBoardPieceRenderer>()
      .Add<EdgeBackgroundBoardPieceRenderer>()
      .Add<LayeredBoardPieceRenderer>()
      .Add<IlluminableBrivoRenderer>()
      .Add<SleepingPieceRenderer>()
      .Add<TunnelPieceRenderer>()
      .Add<CagePanelRenderer>()
      .Add<TiledBackgroundCagePanelRenderer>()
      .Add<IrregularCoverRenderer>()
      .Add<PanelDecorator>()
      .Add<MetalBordersPanelDecorator>()
      .Add<SpriteGroup>()
      .Add<TileGraphicController>()
      .Add<QVTileGraphicController>()
      .Add<TileSpriteRenderer>()
      .Add<QVNormalRenderer>()
      .Add<QVTriggerRenderer>()
      .Add<InmortalBlockerRenderer>()
      .Add<MetalBlockerRenderer>()
      .Add<MetalGemBlockerRenderer>()
      .Add<BlockerGrowerRenderer>()
      .Add<QuickSandCageRenderer>()
      .Add<QVBrivoChargerRenderer>()
      .Add<QuickSandRenderer>()
      .Add<QVGrowerRegenerableRenderer>()
      .Add<QVBlockerGrowerRenderer>()
      .Add<QVBlockerGrowerRenderer_v2>()
      .Add<QVTileNeighbourRenderer>()
      .Add<QVMeshNeighbourRenderer>()
      .Add<BattleBoardPieceRenderer>()
      .Add<MegaBoardShades>()
      .Add<PipeRenderer>()
      .Add<QVConnectionRenderer>()
      .Add<QVCoinRenderer>()
      .Add<MissionTileGraphicController>()
      .Add<DropRenderer>()
      .Add<QVDropRenderer>()
      .Add<ShieldRenderer>()
      .Add<ParticleSystemManager>()
      .Add<ParticleBurstQuantity>()
      .Add<LaunchAnimOnTileTap>()
      .Add<EngineController>()
      .Add<TileColorLook>()
      .Add<TileSprite>()
      .Add<TileRendererOktravexController>()
      .Add<QVNormal_EffectsController>()
      .Add<QVGlowEffectsController>()
      .Add<MatchGlow>()
      .Add<QVHintsRenderer>()
      .Add<SwapOrder>()
      .Add<TileBounceEffect>()
      .Add<ScoreSpawner>()
      .Add<FloatingLabel>()
      .Add<QVFloatingLabel>()
      .Add<FloatingLabelManager>()
      .Add<QVFloatingLabelManager>()
      .Add<FloatingScoreTextController>()
      .Add<QVFloatingScoreTextController>()
      .Add<DecrementScoreTextController>()
      .Add<BasicTileAudioLibrary>()
      .Add<SpecialTileAudioLibrary>()
      .Add<GameplayAudioEventsBroadcaster>()
      .Add<QvGameplayAudioEventsBroadcaster>()
      .Add<CameraShake>()
      .Add<BlowShake>()
      .Add<CalmBoardPace>()
      .Add<OrientationListener>()
      .Add<ResizeCamera>()
      .Add<RenderTextureBuilder>()
      .Add<RenderCameraFade>()
      .Add<InOutHorizontalBoardGame>();

  // Not used by the game yet.
  ClassRegistry<Component>::All()
      .Add<RendererController>()
      .Add<WithAnimatorAndMeshesRenderer>()
      .Add<SkinnedMeshRendererSortingOrderAndLayerOverrider>()
      .Add<KeepGlobalRotationToZero>()
      .Add<ScaleToCamera>()
      .Add<HorizontalFOVCamera>()
      .Add<Match3BoardAlign>()
      .Add<AnchorToAScreenCorner>();
}

}  // namespace qv
