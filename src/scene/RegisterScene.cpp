#include "scene/RegisterScene.h"

#include "platform/describe/Family.h"
#include "scene/actors/ActorLoader.h"
#include "scene/actors/DirectorAction.h"
#include "scene/actors/InBoardActorController.h"
#include "scene/actors/Onlooker.h"
#include "scene/actors/RandomTriggerSender.h"
#include "scene/celebrations/WinCelebrationController.h"
#include "scene/celebrations/WinPercentageReactor.h"
#include "scene/layout/BaseLayout.h"
#include "scene/layout/EventBoardListener.h"
#include "scene/layout/LayoutCamera.h"
#include "scene/layout/LayoutLoader.h"
#include "scene/layout/Stage.h"

namespace qv {

namespace {

void RegisterLayout() {
  auto& components = Family<Component>::All();
  components.Add<LayoutLoader>().Add<BaseLayout>().Add<RendererRules>().Add<LayoutCamera>();
  components.Add<StageView>().Add<StageFlat>().Add<StageRoom>().Add<EventBoardListener>();
}

void RegisterActors() {
  auto& components = Family<Component>::All();
  components.Add<ActorLoader>().Add<AbstractIdleActorController>().Add<InBoardActorController>();
  components.Add<WinPercentageActorController>().Add<Onlooker>().Add<RandomTriggerSender>();
  Family<StateScript>::All().Add<DirectorAction>();
}

void RegisterCelebrations() {
  auto& components = Family<Component>::All();
  components.Add<WinPercentageReactor>().Add<VaskoriumArrivingWinPercentageReactor>();
  components.Add<WinCelebrationController>().Add<ObjectivePanelAnimController>();
}

}  // namespace

void RegisterScene() {
  RegisterLayout();
  RegisterActors();
  RegisterCelebrations();
}

}  // namespace qv
