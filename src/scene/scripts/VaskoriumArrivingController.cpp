/*
 * Sets up the level's closing animation once the match-3 engine is ready, either at once or after
 * the level-loaded event. A custom win then fires "End" on the animator, and ExitCorvathAnimation
 * leaves for the hub.
 */
#include "scene/scripts/VaskoriumArrivingController.h"

#include "app/scenes/LoadingScreen.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"
#include "scene/celebrations/WinPercentageReactor.h"

namespace qv {

void VaskoriumArrivingController::Describe(ClassDescription& is) {
  using Self = VaskoriumArrivingController;
  is.Named("VaskoriumArrivingController");
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Method("ExitCorvathAnimation", &Self::ExitCorvathAnimation);
}

void VaskoriumArrivingController::WhenCreated() {
  // A missing manager and a missing logic object both give null here, which leads to waiting for
  // the event.
  const Match3Logic* logic =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->logic.Get() : nullptr;
  if (logic && logic->IsMatch3EngineInitialized())
    InitComponent();
  else
    levelLoaded = Match3Logic::OnLevelLoaded.Subscribe(this, &VaskoriumArrivingController::InitComponent);
}

void VaskoriumArrivingController::InitComponent() {
  // Without this, another level-loaded event would run the set-up again and subscribe a second
  // handler to OnWinCustom.
  levelLoaded.End();
  // The custom exit is requested only if there is an animator to play it.
  if (QVGame::IsInstanceValid() && myAnimator) QVGame::Instance()->SetCustomExit();
  ILevelInterface::OnWinCustom.Subscribe(this, [this] { FireTrigger(myAnimator, "End"); });
  if (auto* reactor = Object().Find<VaskoriumArrivingWinPercentageReactor>()) reactor->InitComponent();
}

void VaskoriumArrivingController::ExitCorvathAnimation() { GoToBrivoBayFromGame(); }

}  // namespace qv
