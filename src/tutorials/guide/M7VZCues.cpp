/*
 * Connects events from levels, the store and the hub to the M7VZAudiosManager on the same object.
 * WhenCreated only waits for the manager's onInitialized; Listen then makes the connections, so
 * events raised before that get no response through this class. The manager itself is passed as
 * the subscriber, and lambdas are used where an event's arguments need adapting or a condition
 * applies.
 */
#include "tutorials/guide/M7VZCues.h"

#include "audio/guide/M7VZAudiosManager.h"
#include "economy/payments/PaymentsManager.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/boosters/PowerUpEffect.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/nodes/AbstractLevelButton.h"
#include "platform/describe/Describe.h"
#include "screens/level/popups/OutOfMovesPopups.h"
#include "screens/store/MoreLivesPopup.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

void M7VZCues::Describe(ClassDescription& is) { is.Named("M7VZCues"); }

void M7VZCues::WhenCreated() {
  Object().Find<M7VZAudiosManager>()->onInitialized.Subscribe(this, &M7VZCues::Listen);
}

void M7VZCues::Listen() {
  M7VZAudiosManager* guide = Object().Find<M7VZAudiosManager>();
  Match3Logic::OnWinGame.Subscribe(guide, &M7VZAudiosManager::LevelWin);
  SoftLosePanelWindowLogic::OnSoftLoseGame.Subscribe(guide, &M7VZAudiosManager::LevelNoMoves);
  SoftLosePanelWindowLogic::OnLoseGame.Subscribe(guide, &M7VZAudiosManager::LevelDeclineMoreMoves);
  MoreLivesWindowConfigurator::OnShowNoLifesPopup.Subscribe(guide, &M7VZAudiosManager::NoLifes);
  // The second argument is dropped, so the manager is called once per event, whatever its value.
  PaymentsManager::OnVirtualItemAdded.Subscribe(
      guide, [guide](VirtualItemIds id, int) { guide->ManageVirtualItemId(id); });
  PowerUpEffect::OnPUPUsed.Subscribe(guide, [guide](PowerUpEffect& action) {
    // The first-use cue is left out while a tutorial is playing. Having no TutorialsManager counts
    // as no tutorial, so the cue is still passed on.
    const TutorialsManager* tutorials = TutorialsManager::Current();
    if (!tutorials || !tutorials->IsPlayingTutorial())
      guide->FirstPUPUse(action.Object().name, action.firstTimeM7VZAudio);
  });
  BrivoBayFSM::OnStartLoadingPlanet.Subscribe(guide, &M7VZAudiosManager::FirstPlanetWelcome);
  AbstractLevelButton::OnNewAnimatedStars.Subscribe(guide, &M7VZAudiosManager::FirstGoldStars);
}

}  // namespace qv
