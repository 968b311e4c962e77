/*
 * Fills the class registries for the scenes behind the board. RegisterScene is the entry point: it
 * runs the local helpers, one per topic, then RegisterMovingScenes, and finally adds a few classes
 * itself. The helpers share no data apart from the registries, which they look up anew through
 * All(). Components and state scripts have separate registries, so a class must be added to the
 * one for its base type.
 */
#include "scene/RegisterScene.h"

#include "platform/describe/ClassRegistry.h"
#include "scene/RegisterMovingScenes.h"
#include "scene/actors/ActorLoader.h"
#include "scene/actors/BoardGuest.h"
#include "scene/actors/DirectorAction.h"
#include "scene/actors/InBoardActorController.h"
#include "scene/actors/Onlooker.h"
#include "scene/actors/RandomTriggerSender.h"
#include "scene/backdrops/BackgroundBlending.h"
#include "scene/backdrops/Backgrounds.h"
#include "scene/backdrops/SceneLightingConfigurator.h"
#include "scene/celebrations/WinCelebrationController.h"
#include "scene/celebrations/WinPercentageReactor.h"
#include "scene/intro/DrennosLevel0FSM.h"
#include "scene/intro/DrennosQuintelarCorvathChaseBehaviour.h"
#include "scene/layout/BaseLayout.h"
#include "scene/layout/EventBoardListener.h"
#include "scene/layout/LayoutCamera.h"
#include "scene/layout/LayoutLoader.h"
#include "scene/layout/Stage.h"
#include "scene/props/AssetToBePickedUpByController.h"
#include "scene/props/Facing.h"
#include "scene/props/Looks.h"
#include "scene/runner/SpeedChangerRunnerLevelsController.h"
#include "scene/runner/TerrainMoverController.h"

namespace qv {

namespace {

void RegisterLayout() {
  // Bound as a reference, because the classes must reach the shared registry and not a copy of it.
  auto& components = ClassRegistry<Component>::All();
  components.Add<LayoutLoader>().Add<BaseLayout>().Add<RendererRules>().Add<LayoutCamera>();
  components.Add<StageView>().Add<StageFlat>().Add<StageRoom>().Add<WideSpot>().Add<EventBoardListener>();
}

void RegisterActors() {
  auto& components = ClassRegistry<Component>::All();
  // AbstractIdleActorController can be used without a subclass despite its name, since its virtual
  // methods all have bodies. It is therefore registered like any other component.
  components.Add<ActorLoader>().Add<AbstractIdleActorController>().Add<InBoardActorController>();
  components.Add<WinPercentageActorController>().Add<Onlooker>().Add<RandomTriggerSender>();
  // BoardGuest adds AbsentFigure to other objects at run time, so the two classes belong together.
  components.Add<BoardGuest>().Add<AbsentFigure>();
  // DirectorAction is a StateScript and not a Component, so it goes into the other registry.
  ClassRegistry<StateScript>::All().Add<DirectorAction>();
}

void RegisterCelebrations() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<WinPercentageReactor>().Add<VaskoriumArrivingWinPercentageReactor>();
  components.Add<WinCelebrationController>();
}

void RegisterScenery() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<BackgroundBlending>().Add<BackgroundDisplacement>().Add<BackgroundLoader>();
  components.Add<BackgroundObjectsMover>().Add<SceneLightingConfigurator>();
  components.Add<VisibilityBroadcaster>().Add<AssetToBePickedUpByController>();
}

// The two runner classes here complement those in RegisterMovingScenes. Look in both places before
// adding a class from scene/runner, so that it isn't registered twice.
void RegisterStories() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<TerrainMoverController>().Add<SpeedChangerRunnerLevelsController>();
  components.Add<DrennosLevel0FSM>().Add<DrennosQuintelarCorvathChaseBehaviour>();
}

}  // namespace

// No class is named twice across these calls and RegisterMovingScenes. A new helper has to be
// called from here, because the helpers are local to this file.
void RegisterScene() {
  RegisterLayout();
  RegisterActors();
  RegisterCelebrations();
  RegisterScenery();
  RegisterStories();
  RegisterMovingScenes();

  // Only used by the developers' scene "game_test_layout".
  ClassRegistry<Component>::All()
      .Add<ObjectivePanelAnimController>()
      .Add<LookAtTransform>()
      .Add<LookAtTraslationDirection>()
      .Add<BillBoard>()
      .Add<MaterialConfigurator>()
      .Add<RandomMaterialChooser>()
      .Add<TrailRendererForceSortingLayer>()
      .Add<WaitForBlurToRender>();
}

}  // namespace qv
