/*
 * Runs a background story as a state machine with one state for each of three boards. Each loaded
 * actor leads to StartWhenLoaded, which builds the machine when none of the four is missing. Until
 * then IsIn is false for every state, so board, tile and win events have no effect. The end of a
 * board moves the story forward, and tile events count only in the state they belong to. Both
 * kinds of worm scenes go through WakeWorms, whose pause also holds the counters that the actors'
 * animations raise and lower.
 */
#include "scene/intro/DrennosLevel0FSM.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "scene/actors/Cues.h"
#include "scene/runner/SpeedChangerRunnerLevelsController.h"
#include "scene/runner/TerrainMoverController.h"

namespace qv {

void DrennosLevel0FSM::Describe(ClassDescription& is) {
  using Self = DrennosLevel0FSM;
  is.Named("DrennosLevel0FSM");
  is.Field("worm1Loader", &Self::worm1Loader);
  is.Field("worm2Loader", &Self::worm2Loader);
  is.Field("kr6ActorLoader", &Self::kr6ActorLoader);
  is.Field("drevvikActorLoader", &Self::drevvikActorLoader);
  is.Field("dawnAnimator", &Self::dawnAnimator);
  is.Field("terrainMover", &Self::terrainMover, is.FROM_OBJECT);
  is.Field("speedChanger", &Self::speedChanger, is.FROM_OBJECT);
  is.Field("dawnTransition1", &Self::dawnTransition1);
  is.Field("dawnTransition2", &Self::dawnTransition2);
  is.Field("actorUpTrigger", &Self::actorUpTrigger);
  is.Field("actorScareLeftTrigger", &Self::actorScareLeftTrigger);
  is.Field("actorScareRightTrigger", &Self::actorScareRightTrigger);
  is.Field("actorAttackTrigger", &Self::actorAttackTrigger);
  is.Field("actorWinTrigger", &Self::actorWinTrigger);
  is.Method("HandleOnEndBoard", &Self::HandleOnEndBoard);
  is.Method("HandleOnWin", &Self::HandleOnWin);
  is.Method("HandleOnDirectionalDestroyed", &Self::HandleOnDirectionalDestroyed);
  is.Method("HandleOnBombDestroyed", &Self::HandleOnBombDestroyed);
  is.Method("OnWormAnimationStarted", &Self::OnWormAnimationStarted);
  is.Method("OnWormAnimationEnded", &Self::OnWormAnimationEnded);
  is.Method("OnBrivoAnimationStarted", &Self::OnBrivoAnimationStarted);
  is.Method("OnBrivoAnimationEnded", &Self::OnBrivoAnimationEnded);
  is.Method("LeaveDrevvikBehind", &Self::LeaveDrevvikBehind);
  is.Method("Walk", &Self::Walk);
  is.Method("Stop", &Self::Stop);
}

void DrennosLevel0FSM::WhenCreated() {
  for (const Ref<ActorLoader>& loader : {worm1Loader, worm2Loader, kr6ActorLoader, drevvikActorLoader})
    if (loader) loader->OnLoadedActor.Subscribe(this, [this](SceneObject&) { StartWhenLoaded(); });
}

void DrennosLevel0FSM::StartWhenLoaded() {
  // Runs again for each actor that arrives and gives up while one is outstanding, so the loading
  // order doesn't matter. All four loaders must be assigned; with one left out, the story never
  // starts.
  for (const Ref<ActorLoader>& loader : {worm1Loader, worm2Loader, kr6ActorLoader, drevvikActorLoader})
    if (!loader || !loader->Loaded()) return;
  // The states' Story() casts their owner to DrennosLevel0FSM without a check, so the machine has
  // to belong to this component.
  fsm = FSM::CreateFSM(*this);
  fsm->fsmName = "Drennos Level0 FSM";
  fsm->AddFSMState({&drevvikKR6State, &kr6WormScaresState, &kr6WormAttacksState});
  fsm->ChangeState(&drevvikKR6State);
}

void DrennosLevel0FSM::HandleOnEndBoard() {
  // The else matters: with two separate conditions, one finished board could pass through the
  // second state straight into the third. In the third state, the end of a board changes nothing.
  if (IsIn(drevvikKR6State))
    fsm->ChangeState(&kr6WormScaresState);
  else if (IsIn(kr6WormScaresState))
    fsm->ChangeState(&kr6WormAttacksState);
}

// ---- First board: in front of the village ----

void DrennosLevel0FSM::DrevvikKR6State::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  Story().kr6ActorLoader->Trigger("Enter");
  Story().drevvikActorLoader->Trigger("Enter");
  // Both worms stay inactive until WakeWorms activates them for the first accepted tile.
  Story().EnableWorms(false);
}

void DrennosLevel0FSM::DrevvikKR6State::Exit(FSMState* nextState) {
  FSMState::Exit(nextState);
  Story().kr6ActorLoader->Trigger("Exit");
  Story().drevvikActorLoader->Trigger("Exit");
}

void DrennosLevel0FSM::LeaveDrevvikBehind() {
  for (const char* group : {"Drevvik", "Village", "FrontRock"}) terrainMover->TriggerMovingGroup(group);
  Walk();
}

void DrennosLevel0FSM::Walk() { speedChanger->ChangeMovementState("Walking"); }

void DrennosLevel0FSM::Stop() { speedChanger->ChangeMovementState("Still"); }

// ---- Second board: the worms scare KR6 ----

void DrennosLevel0FSM::KR6WormScaresState::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  Story().dawnAnimator->Trigger(Story().dawnTransition1);
}

void DrennosLevel0FSM::HandleOnDirectionalDestroyed(SceneObject* tile) {
  // WakeWorms must be tested last, because it restarts the pause and shows the worms. Tiles of
  // another kind or on another board must not use up the pause.
  if (!IsIn(kr6WormScaresState) || !IsLineTile(tile) || !WakeWorms()) return;
  // The worms take turns. As the flag starts as true, the first accepted tile brings up worm 2
  // with a scare to the left, the next one worm 1 with a scare to the right. Tiles refused above
  // don't change the turn.
  ActorLoader& worm = isSecondWormsTurn ? *worm2Loader : *worm1Loader;
  const std::string& scare = isSecondWormsTurn ? actorScareLeftTrigger : actorScareRightTrigger;
  worm.Trigger(actorUpTrigger);
  worm.Trigger(scare);
  // KR6 gets the same trigger as the worm, so that both act out the same side.
  kr6ActorLoader->Trigger(scare);
  isSecondWormsTurn = !isSecondWormsTurn;
}

bool DrennosLevel0FSM::WakeWorms() {
  if (!pause.TryRestart()) return false;
  EnableWorms(true);
  return true;
}

void DrennosLevel0FSM::EnableWorms(bool enable) const {
  // The loaders are used without a check, since callers only get here after StartWhenLoaded has
  // found all of them.
  for (const Ref<ActorLoader>& loader : {worm1Loader, worm2Loader})
    if (SceneObject* worm = loader->ActorInstance()) worm->SetActive(enable);
}

// ---- Third board: a worm attacks ----

void DrennosLevel0FSM::KR6WormAttacksState::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  Story().dawnAnimator->Trigger(Story().dawnTransition2);
}

void DrennosLevel0FSM::HandleOnBombDestroyed(SceneObject* tile) {
  if (!IsIn(kr6WormAttacksState) || !IsBombTile(tile) || !WakeWorms()) return;
  // WakeWorms activates both worms, but only the second one attacks. It has to be active before it
  // gets its trigger.
  worm2Loader->Trigger(actorAttackTrigger);
  kr6ActorLoader->Trigger(actorAttackTrigger);
}

void DrennosLevel0FSM::HandleOnWin() {
  if (IsIn(kr6WormAttacksState)) kr6ActorLoader->Trigger(actorWinTrigger);
}

}  // namespace qv
