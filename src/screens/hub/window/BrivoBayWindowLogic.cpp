/*
 * Turns button presses in the hub's window into steps of BrivoBayFSM, scene changes, or popups
 * opened through WindowManager. The arrow buttons change the selection in the state machine first
 * and then let the view redraw itself. What the back button does depends on the state machine's
 * state: from a map it closes the missions and fades out before the planet is unloaded, and from
 * the table it loads the main scene. The hub is looked up anew on each use, because it can be
 * absent.
 */
#include "screens/hub/window/BrivoBayWindowLogic.h"

#include "app/QVManager.h"
#include "app/scenes/EventsController.h"
#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "screens/dialogs/SmallPopups.h"
#include "screens/hub/counters/LivesUIController.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/store/PromotionPopups.h"

namespace qv {

void BrivoBayWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("BrivoBayWindowLogic");
  is.Field("view", &BrivoBayWindowLogic::view, is.FROM_OBJECT);
  is.Method("LeftButton", &BrivoBayWindowLogic::LeftButton);
  is.Method("RightButton", &BrivoBayWindowLogic::RightButton);
  is.Method("OpenBrivoInfoPopup", &BrivoBayWindowLogic::OpenBrivoInfoPopup);
  is.Method("RetryDownload", &BrivoBayWindowLogic::RetryDownload);
  is.Method("BackButton", &BrivoBayWindowLogic::BackButton);
  is.Method("ShopButton", &BrivoBayWindowLogic::ShopButton);
  is.Method("MemoryShardsButton", &BrivoBayWindowLogic::MemoryShardsButton);
  is.Method("MoreLivesButton", &BrivoBayWindowLogic::MoreLivesButton);
  is.Method("OpenOptionsWindow", &BrivoBayWindowLogic::OpenOptionsWindow);
  is.Method("AlbumButtonClick", &BrivoBayWindowLogic::AlbumButtonClick);
  is.Method("OpenAlbumWindow", &BrivoBayWindowLogic::OpenAlbumWindow);
  is.Method("MessagesButton", &BrivoBayWindowLogic::MessagesButton);
  is.Method("OpenLiveEventWindow", &BrivoBayWindowLogic::OpenLiveEventWindow);
  is.Method("GoToEvent", &BrivoBayWindowLogic::GoToEvent);
}

void BrivoBayWindowLogic::WhenCreated() {
  // The hub is looked up when the event is raised, not when subscribing, so this window may be
  // created before the hub exists.
  PlanetUnlockedWindowLogic::OnNextPlanet.Subscribe(this, [](const std::string& planet) {
    if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->LoadNextChapter(planet);
  });
}

void BrivoBayWindowLogic::WindowPreShow(Window& window, bool forward) {
  // The view is brought up to date before the base class handles the showing of the window.
  view->UpdateUI();
  QuorvaneWindowLogic::WindowPreShow(window, forward);
}

void BrivoBayWindowLogic::WindowOnForeground(Window&) {
  view->UpdateUI();
  // WindowOnBackground hides the arrows again, so they are only shown while this window is in
  // front.
  view->ShowArrows();
}

void BrivoBayWindowLogic::WindowOnBackground(Window&) { view->HideArrows(); }

// ---- At the hub's table ----

void BrivoBayWindowLogic::LeftButton() {
  // Select first and redraw afterwards, or the view would still show the previous planet.
  if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->SelectPreviousMemory();
  view->UpdateUI();
}

void BrivoBayWindowLogic::RightButton() {
  if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->SelectNextMemory();
  view->UpdateUI();
}

void BrivoBayWindowLogic::OpenBrivoInfoPopup() {
  BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (!hub || hub->CurrentMemoryData().Locked()) return;
  const std::string& chapter = hub->CurrentMemoryData().memoryName;
  // Loading is requested before OnSelectMap is raised, so listeners run when the hub has already
  // been told to load the planet.
  hub->StartLoadingPlanet(chapter, true, true);
  OnSelectMap(chapter);
}

void BrivoBayWindowLogic::RetryDownload() {
  if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->CheckBundles();
}

// Does nothing if a hub exists but is neither on a map nor at the table, for example between the
// two.
void BrivoBayWindowLogic::BackButton() {
  BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (!hub) {
    // Without a hub there is no state to step back from, so the hub's own scene is loaded instead.
    LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE);
  } else if (hub->IsFsmInPlanetState()) {
    // Close the mission list even if the player can't leave the map, because a tutorial may be waiting for
    // that.
    if (leavingMap.IsHeld()) return view->missions->CloseMissionsPopup(false);
    // True keeps the missions button hidden once the popup has closed, because the map is being
    // left. The branch above passes false, so there the button comes back.
    view->missions->CloseMissionsPopup(true);
    AudioEventsBroadcaster::SendMusicEvent("Music", EventOption::STOP);
    // A second press during the fade must not start a second LeaveMap, which would dissolve the
    // view and unload the planet again.
    if (!leaving.IsRunning()) leaving = Start(LeaveMap());
  } else if (hub->IsFsmInBrivoBayState()) {
    AudioEventsBroadcaster::SendAudioEvent(hub->ambienceAudioEvent, EventOption::STOP);
    LoadingScreen::Instance()->LoadScene(GameNames::MAIN_SCENE);
  }
}

// Waits until the mission list has closed before the map fades out.
Routine BrivoBayWindowLogic::LeaveMap() {
  // Input is turned off before the first wait, so the player can't act on the map while the
  // mission list is still closing.
  if (MapController* map = MapController::Current()) {
    map->DisableInput(this);
    map->isLeaving = true;
  }
  while (WindowManager::Instance()->IsAnimating()) co_await NextFrame();
  // The planet is unloaded in the callback passed to Dissolve rather than directly. Frames have
  // passed by then, so the hub is looked up once more.
  view->Dissolve([] {
    if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->UnloadCurrentPlanet();
  });
}

// ---- Everywhere ----

void BrivoBayWindowLogic::ShopButton() {
  // False lets the missions button return after the list has closed, as the player is still on the
  // map.
  view->missions->CloseMissionsPopup(false);
  GoToTheShop();
}

void BrivoBayWindowLogic::MoreLivesButton() {
  view->missions->CloseMissionsPopup(false);
  view->livesUiController->MoreLivesButton();
}

void BrivoBayWindowLogic::MemoryShardsButton() { OpenInPlaceOfMissions(WindowId::MemoryLockedPopup); }

void BrivoBayWindowLogic::OpenOptionsWindow() {
  OpenInPlaceOfMissions(WindowId::OptionsPopup, WindowContext::UI_Android);
}

void BrivoBayWindowLogic::AlbumButtonClick() { OpenInPlaceOfMissions(WindowId::AlbumPopup); }

// The list is closed before the new popup is requested. If the list was only about to open, this
// also stops its delayed opening, so that it can't appear over the new popup.
void BrivoBayWindowLogic::OpenInPlaceOfMissions(WindowId popup, WindowContext context) {
  view->missions->CloseMissionsPopup(false);
  WindowManager::Instance()->NavigateTo(popup, WindowViewConfiguration::In(context));
}

void BrivoBayWindowLogic::OpenAlbumWindow() {
  // Unlike AlbumButtonClick, this leaves the mission list as it is and passes ExecuteIfReady with
  // the request.
  WindowManager::Instance()->NavigateTo(WindowId::AlbumPopup, std::nullopt, ExecuteIfReady);
}

void BrivoBayWindowLogic::MessagesButton() {
  WindowManager::Instance()->NavigateTo(WindowId::MessagesPopup, std::nullopt, ExecuteIfReady);
}

void BrivoBayWindowLogic::OpenLiveEventWindow() {
  WindowManager::Instance()->NavigateTo(WindowId::LiveEventPopup, std::nullopt, ExecuteIfReady);
}

void BrivoBayWindowLogic::GoToEvent() {
  // Readiness is checked before the instance is used, so a press that comes too early is ignored.
  if (QVManager::IsReady()) QVManager::Instance()->eventsController->GoToEventScene();
}

}  // namespace qv
