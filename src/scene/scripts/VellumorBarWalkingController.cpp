/*
 * Runs a relay of walks, with KR6 dodging each walker. When the last of the four actors has
 * loaded, the first walk starts; each "Walked" callback then starts the next guest's walk, and the
 * third leads back to the first. HandleOnWin only sets a flag, which Walk reads after its pause.
 */
#include "scene/scripts/VellumorBarWalkingController.h"

#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void VellumorBarWalkingController::Describe(ClassDescription& is) {
  using Self = VellumorBarWalkingController;
  is.Named("VellumorBarWalkingController");
  is.Field("randomWaitTimeRange", &Self::randomWaitTimeRange);
  is.Field("hennorakLoader", &Self::hennorakLoader);
  is.Field("pelliskLoader", &Self::pelliskLoader);
  is.Field("castervinLoader", &Self::castervinLoader);
  is.Field("kr6Loader", &Self::kr6Loader);
  is.Field("reactionToHennorak", &Self::reactionToHennorak);
  is.Field("reactionToPellisk", &Self::reactionToPellisk);
  is.Field("reactionToCastervin", &Self::reactionToCastervin);
  is.Method("HandleOnWin", &Self::HandleOnWin);
  is.Method("HennorakWalked", &Self::HennorakWalked);
  is.Method("PelliskWalked", &Self::PelliskWalked);
  is.Method("CastervinWalked", &Self::CastervinWalked);
}

void VellumorBarWalkingController::WhenCreated() {
  for (const Ref<ActorLoader>& loader : {hennorakLoader, pelliskLoader, castervinLoader, kr6Loader})
    if (loader) loader->OnLoadedActor.Subscribe(this, [this](SceneObject&) { CheckAllCharactersLoaded(); });
}

void VellumorBarWalkingController::CheckAllCharactersLoaded() {
  // One unset loader is enough to keep the relay from ever starting.
  for (const Ref<ActorLoader>& loader : {hennorakLoader, pelliskLoader, castervinLoader, kr6Loader})
    if (!loader || !loader->Loaded()) return;
  // The exchange lets only one relay start, even if a loader reports an actor again later.
  if (!std::exchange(allLoaded, true)) Start(Walk(hennorakLoader, reactionToHennorak));
}

Routine VellumorBarWalkingController::Walk(Ref<ActorLoader> walker, float reaction) {
  co_await Seconds(RandomSeconds(randomWaitTimeRange));
  // A win during the pause cancels this walk and so ends the relay. A win after this point still
  // lets the walk and the dodge play.
  if (haveWon) co_return;
  FireTrigger(walker, "Walk");
  co_await Seconds(reaction);
  const SceneObject* actor = walker ? walker->ActorInstance() : nullptr;
  // KR6 moves away from the guest: with KR6's loader at x = 1 and the guest at x = 3 it dodges
  // left. Equal positions give "DodgeRight".
  if (actor && kr6Loader)
    FireTrigger(kr6Loader,
                kr6Loader->Place().Position().x < actor->Place().Position().x ? "DodgeLeft" : "DodgeRight");
}

}  // namespace qv
