/*
 * Keeps the hub's window in step with the state of BrivoBayFSM. Each state change leads to
 * UpdateUI, which refreshes the counters, derives the window's state from the hub and updates the
 * table's contents if the player is there. ApplyWindowState does the actual switching of objects
 * and remembers the state. After Minimalist, UpdateUI stops after the gem and life counters.
 * Groups of top buttons are enabled and disabled separately from the states.
 */
#include "screens/hub/window/BrivoBayWindow.h"

#include "core/log/Debugger.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/hub/counters/LivesUIController.h"
#include "screens/hub/window/ChapterSelector.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/hub/window/HubPromotions.h"
#include "screens/hub/window/Motivator.h"
#include "ui/widgets/ScreenDissolve.h"

namespace qv {

// The names follow the order of the enumerators, so a new state needs its name at the same
// position. The list is static because a reference to it is returned.
const EnumNames& NamesOf(BrivoBayWindow::WindowStateEnum) {
  static const EnumNames names{"BrivoBay", "Loading", "Planet", "Unloading"};
  return names;
}

void BrivoBayWindow::BrivoBayWindowState::Describe(ClassDescription& is) {
  is.Field("name", &BrivoBayWindowState::name);
  is.Field("objectsExclusive", &BrivoBayWindowState::objectsExclusive);
}

void BrivoBayWindow::Describe(ClassDescription& is) {
  is.Named("BrivoBayWindow");
  is.Field("windowStates", &BrivoBayWindow::windowStates);
  is.Field("selector", &BrivoBayWindow::selector, is.FROM_TREE);
  is.Field("missions", &BrivoBayWindow::missions, is.FROM_TREE);
  is.Field("promotions", &BrivoBayWindow::promotions, is.FROM_TREE);
  is.Field("motivator", &BrivoBayWindow::motivator, is.FROM_TREE);
  is.Field("screenDissolve", &BrivoBayWindow::screenDissolve, is.FROM_TREE);
  is.Field("livesUiController", &BrivoBayWindow::livesUiController, is.FROM_TREE);
  is.Field("gemsUiController", &BrivoBayWindow::gemsUiController, is.FROM_TREE);
  is.Field("memoryShardUiController", &BrivoBayWindow::memoryShardUiController, is.FROM_TREE);
  is.Field("gemsIconTransform", &BrivoBayWindow::gemsIconTransform);
  is.Field("gemsBezierTransform", &BrivoBayWindow::gemsBezierTransform);
  is.Field("shardIconTransform", &BrivoBayWindow::shardIconTransform);
  is.Field("batteriesIconTransform", &BrivoBayWindow::batteriesIconTransform);
  is.Field("albumIconTransform", &BrivoBayWindow::albumIconTransform);
  is.Field("powerUpIconTransform", &BrivoBayWindow::powerUpIconTransform);
  is.Field("topLeftPanel", &BrivoBayWindow::topLeftPanel);
  is.Field("topLeftPanelAnimator", &BrivoBayWindow::topLeftPanelAnimator);
  is.Field("backButton", &BrivoBayWindow::backButton);
  is.Field("optionsButton", &BrivoBayWindow::optionsButton);
  is.Field("albumButton", &BrivoBayWindow::albumButton);
}

void BrivoBayWindow::WhenStarted() {
  BrivoBayFSM::OnBrivoBayFSMChangedState.Subscribe(this, &BrivoBayWindow::UpdateUI);
  // When the ship takes off, the top buttons are disabled and the missions popup is closed, so
  // that neither gets in the way of the flight.
  MapController::OnShipTakesOff.Subscribe(this, [this] {
    DisableTopButtons(MapController::Current());
    missions->CloseMissionsPopup(false);
  });
  // The subscription only reports later changes, so the current state is shown once here.
  UpdateUI();
}

// ---- States ----

void BrivoBayWindow::UpdateUI() {
  gemsUiController->UpdateGemsCounter();
  livesUiController->UpdateLivesCounter();
  // Stops before a state is applied, because that could activate objects which Minimalist has
  // hidden.
  if (isMinimalist) return;
  ConfigureByBrivoBayFSMState();
  missions->UpdateAlbumNotification();
  // Must follow ConfigureByBrivoBayFSMState, which has just updated currentWindowState. The
  // selection and the missions' details are only refreshed at the table.
  if (currentWindowState != WindowStateEnum::BrivoBay) return;
  selector->UpdateSelection();
  missions->UpdateMissionsInfo();
  missions->InitCharacters();
}

void BrivoBayWindow::ConfigureByBrivoBayFSMState() {
  // Without a hub, the window is treated as being over a planet. A hub that is in none of the
  // three states tested here is at its table.
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (!hub || hub->IsFsmInPlanetState())
    UpdateAsPlanetState();
  else if (hub->IsFsmInLoadingState())
    UpdateAsLoadingState();
  else if (hub->IsFsmInUnloadingState())
    UpdateAsUnloadingState();
  else
    UpdateAsBrivoBayState();
}

void BrivoBayWindow::UpdateAsLoadingState() {
  ApplyWindowState(WindowStateEnum::Loading);
  // Stays set after loading, because the Planet state doesn't touch this animator. Only unloading
  // resets it.
  topLeftPanelAnimator->Set("InMap", true);
  missions->LeaveTable();
  promotions->RemoveAllPromotionsBanner();
}

void BrivoBayWindow::UpdateAsUnloadingState() {
  ApplyWindowState(WindowStateEnum::Unloading);
  topLeftPanelAnimator->Set("InMap", false);
  missions->ReturnToTable();
  promotions->RemoveAllPromotionsButton();
  // The component that disabled the buttons has been destroyed with the map, so enable them here.
  InteractableTopPanelButtons(true);
  // Both calls are needed: the one above includes the options button, and this one the missions
  // button. The back button and the counters' buttons are in both groups.
  EnableTopButtons(this);
}

void BrivoBayWindow::ApplyWindowState(WindowStateEnum state) {
  // Checked before any object is switched, so a state without an entry in the template leaves the
  // window as it was.
  if (std::ranges::count(windowStates, state, &BrivoBayWindowState::name) == 0)
    throw std::logic_error("Window State " + NameOf(state) + " not found");
  // An object should be listed under one state only, because the last entry that contains it
  // decides. If it is under BrivoBay and then under Planet, the Planet entry switches it off again
  // at the table.
  for (const BrivoBayWindowState& each : windowStates)
    for (const Ref<SceneObject>& object : each.objectsExclusive)
      if (object) object->SetActive(each.name == state);

  // Both buttons are hidden during loading and unloading, so that the player can't leave or open
  // the options halfway through.
  const bool isAtRest = state == WindowStateEnum::BrivoBay || state == WindowStateEnum::Planet;
  backButton->Object().SetActive(isAtRest && !isMinimalist);
  optionsButton->Object().SetActive(isAtRest && !isMinimalist);
  currentWindowState = state;
}

void BrivoBayWindow::Minimalist() {
  isMinimalist = true;
  // Takes the selector out of the table's list, so that applying the BrivoBay state later doesn't
  // show it again. This relies on the table's entry being the first. The back and options buttons
  // stay hidden through the isMinimalist check in ApplyWindowState.
  std::erase(windowStates.front().objectsExclusive, Ref<SceneObject>(selector->Object()));
  for (SceneObject* part :
       {&selector->Object(), topLeftPanel.Get(), &backButton->Object(), &optionsButton->Object()})
    part->SetActive(false);
  missions->DisableCharacterIcons();
}

void BrivoBayWindow::ShowArrows() { selector->SetArrows(true); }
void BrivoBayWindow::HideArrows() { selector->SetArrows(false); }

// ---- Buttons ----

void BrivoBayWindow::EnableBackButton() { backButton->SetInteractable(true); }
// The back button only stops reacting, while the album button below is hidden with its whole
// object.
void BrivoBayWindow::DisableBackButton() { backButton->SetInteractable(false); }
void BrivoBayWindow::EnableGems() { gemsUiController->SetActive(true); }
void BrivoBayWindow::DisableGems() { gemsUiController->SetActive(false); }
void BrivoBayWindow::EnableLives() { livesUiController->SetActive(true); }
void BrivoBayWindow::DisableLives() { livesUiController->SetActive(false); }
void BrivoBayWindow::EnableShards() { memoryShardUiController->SetActive(true); }
void BrivoBayWindow::DisableShards() { memoryShardUiController->SetActive(false); }
void BrivoBayWindow::EnableAlbum() { albumButton->Object().SetActive(true); }
void BrivoBayWindow::DisableAlbum() { albumButton->Object().SetActive(false); }

// Passing true freezes the counter and false releases it, so each call with true needs a later one
// with false.
void BrivoBayWindow::DisableUpdateForSoftCoinsCounter(bool disable) {
  memoryShardUiController->Freeze(disable);
}

void BrivoBayWindow::ShowMissionsButton() { missions->ShowMissionsButton(); }
void BrivoBayWindow::Dissolve(std::function<void()> change) {
  screenDissolve->RunWithCrossFade(std::move(change));
}

// Disables the buttons without dimming them, because rewards fly to the counters while the buttons are
// disabled.
void BrivoBayWindow::InteractableTopPanelButtons(bool interactable) {
  for (Button* button : WithCounterButtons(backButton.Get(), optionsButton.Get()))
    interactable ? button->SetInteractable(true) : button->Rest();
}

// The sender is only used for the log and may be null, which is logged as "somebody". It isn't
// remembered, so one sender can enable buttons that another has disabled.
void BrivoBayWindow::SetTopButtons(bool interactable, const Owner* sender) {
  Debugger::LogDebug(Format("Brivobay Buttons {} by {}", interactable ? "enabled" : "disabled",
                            sender ? sender->OwnerName() : "somebody"));
  for (Button* button : WithCounterButtons(backButton.Get(), missions->missionsButton.Get()))
    interactable ? button->SetInteractable(true) : button->Rest();
}

// Searches the panel again on each call, so buttons added to it later are included. The two
// buttons passed in are appended to those found.
std::vector<Button*> BrivoBayWindow::WithCounterButtons(Button* one, Button* other) const {
  std::vector<Button*> buttons = topLeftPanel->FindAllInTree<Button>(Search::ALL);
  buttons.insert(buttons.end(), {one, other});
  return buttons;
}

}  // namespace qv
