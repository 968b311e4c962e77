/*
 * Decides when scripted tutorials start. TutorialController loads its tutorial during its own
 * setup, while the triggers wait for game events: a subscription sets eventHandled, the
 * controller's EachFrame notices this through IsTimeToLaunch and queues the trigger, and the front
 * of the queue is launched once the previous tutorial has finished. The callbacks only set flags,
 * so a tutorial is launched from EachFrame and not from within the game event. Prepare has to run
 * before the event, because an earlier one goes unnoticed.
 */
#include "tutorials/scripted/TutorialTriggers.h"

#include "effects/boosters/LinkAndDestroyEffect.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/goals/SequenceWinCondition.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "platform/describe/Describe.h"
#include "screens/level/goals/GoalFrame.h"
#include "tutorials/scripted/AbstractTutorial.h"

namespace qv {

void TutorialController::Describe(ClassDescription& is) {
  is.Named("TutorialController");
  is.Field("tutorial", &TutorialController::tutorial);
}

void TutorialController::InitComponent() {
  if (tutorial) GetWorld().Instantiate(*tutorial).LoadTutorial();
}

void AbstractTutorialTrigger::Describe(ClassDescription& is) {
  is.Field("tutorial", &AbstractTutorialTrigger::tutorial);
  is.Field("delayTime", &AbstractTutorialTrigger::delayTime);
  is.Needs({"tutorial"});
}

// The tutorial is created only after the delay. Until then abstractTutorial is null and IsFinished
// returns false, so the controller counts the delay as part of the tutorial and holds back the
// next one.
Routine AbstractTutorialTrigger::LaunchAfterDelay() {
  co_await Seconds(delayTime);
  abstractTutorial = GetWorld().Instantiate(*tutorial);
  abstractTutorial->LaunchTutorial();
}

bool AbstractTutorialTrigger::IsFinished() const {
  return abstractTutorial && abstractTutorial->IsFinished();
}

void TutorialTriggerController::Describe(ClassDescription& is) { is.Named("TutorialTriggerController"); }

void TutorialTriggerController::InitComponent() {
  for (AbstractTutorialTrigger* trigger : Object().FindAll<AbstractTutorialTrigger>()) {
    tutorialTriggers.push_back(trigger);
    trigger->Prepare();
  }
}

void TutorialTriggerController::EachFrame() {
  // This runs even while a tutorial is playing, so that events during it are queued and not lost.
  // Triggers whose events occur before the same frame are queued in the order in which
  // InitComponent found them.
  for (const Ref<AbstractTutorialTrigger>& trigger : tutorialTriggers)
    if (trigger->IsTimeToLaunch()) tutorialRequestsQueue.push_back(trigger);

  if (currentTutorial && !currentTutorial->IsFinished()) return;
  // A finished trigger stays current until another one is queued, so this call repeats each frame
  // in the meantime.
  if (currentTutorial) currentTutorial->Release();
  if (tutorialRequestsQueue.empty()) return;
  currentTutorial = tutorialRequestsQueue.front();
  tutorialRequestsQueue.pop_front();
  currentTutorial->LaunchTutorial();
}

// ---- Triggers ----

void OnBrivoPowerUpUsed::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialTrigger>();
  is.Named("OnBrivoPowerUpUsed");
}

void OnBrivoPowerUpUsed::Prepare() {
  // Cancelling leaves the flag set. The next finish of such an effect then clears it without
  // firing, and the one after that counts again.
  DestroyEffect::OnDestroyEffectCanceled.Subscribe(&listening, [this](DestroyEffect& effect) {
    if (dynamic_cast<LinkAndDestroyEffect*>(&effect)) canceled = true;
  });
  DestroyEffect::OnDestroyEffectFinished.Subscribe(&listening, [this](DestroyEffect& effect) {
    if (dynamic_cast<LinkAndDestroyEffect*>(&effect) && !std::exchange(canceled, false)) eventHandled = true;
  });
}

void OnFirtMatchTutorialTrigger::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialTrigger>();
  is.Named("OnFirtMatchTutorialTrigger");
}

void OnFirtMatchTutorialTrigger::Prepare() {
  Match3Logic::OnDestroyMatch.Subscribe(&listening,
                                        [this](const MatchesFinder::Group&) { eventHandled = true; });
}

void OnInitBoardTutorialTrigger::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialTrigger>();
  is.Named("OnInitBoardTutorialTrigger");
}

void OnInitBoardTutorialTrigger::Prepare() {
  Match3Logic::OnStartGame.Subscribe(&listening, [this](int) { eventHandled = true; });
}

void OnWinCollectSequentialStepTrigger::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialTrigger>();
  is.Named("OnWinCollectSequentialStepTrigger");
}

void OnWinCollectSequentialStepTrigger::Prepare() {
  GoalFrame::OnGoalCompleted.Subscribe(&listening, [this](GoalFrame& frame) {
    if (dynamic_cast<WinCollectTilesSequential*>(frame.WinCondition())) eventHandled = true;
  });
}

}  // namespace qv
