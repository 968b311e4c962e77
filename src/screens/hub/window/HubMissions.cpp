/*
 * Controls the missions button, the badges, the missions popup and the row of characters. A
 * request to show the popup sets showingMissionsPopup at once, while the routine in opening waits,
 * selects the missions and then opens the window or clears the flag. Closing either stops that
 * routine or closes the window. In the second case HandleOnWindowClosed decides, after the exit
 * animation, whether the button comes back. The row of characters has its own routine, fillingRow,
 * which waits for the portraits.
 */
#include "screens/hub/window/HubMissions.h"

#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "missions/MissionsManager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Label.h"
#include "ui/manager/WindowManager.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

namespace {

void ShowNumber(const Ref<SceneObject>& badge, int number) {
  // A badge that isn't set is skipped. A number of 0 hides the badge.
  if (!badge) return;
  badge->SetActive(number > 0);
  badge->FindInTree<Label>(Search::ALL)->text = ToText(number);
}

}  // namespace

void HubMissions::Describe(ClassDescription& is) {
  is.Named("HubMissions");
  is.Field("missionsButton", &HubMissions::missionsButton);
  is.Field("badges", &HubMissions::badges);
  is.Field("albumNotification", &HubMissions::albumNotification);
  is.Field("timeToOpenMissionPopup", &HubMissions::timeToOpenMissionPopup);
  is.Field("characterIconInfoContent", &HubMissions::characterIconInfoContent);
  is.Field("missionAnimator", &HubMissions::missionAnimator);
  is.Field("worldsToHideCharacterPortraits", &HubMissions::worldsToHideCharacterPortraits);
  is.Method("MissionsButton", &HubMissions::MissionsButton);
}

void HubMissions::WhenCreated() {
  QuorvaneWindowLogic::OnEnter.Subscribe(this, [this](WindowId id) {
    if (id == WindowId::MissionsPopup) HideMissionsButton();
  });
  QuorvaneWindowLogic::OnExitAnimationEnded.Subscribe(this, &HubMissions::HandleOnWindowClosed);
  // A collected reward changes the number of completed missions, so the badges are counted again.
  MissionsManager::OnCollectReward.Subscribe(this, [this](const std::string&) { UpdateMissionsInfo(); });
}

// ---- Badges and button ----

void HubMissions::UpdateMissionsInfo() {
  const MissionsManager* keeper = MissionsManager::Current();
  const int completed = keeper ? keeper->GetCurrentMapCompletedActiveMissionsCount() : 0;
  for (const Ref<SceneObject>& badge : badges) ShowNumber(badge, completed);
}

void HubMissions::UpdateAlbumNotification() {
  const MissionsManager* keeper = MissionsManager::Current();
  ShowNumber(albumNotification, keeper ? keeper->Data().GetNumberOfNotSeenUnlockedCharacters() : 0);
}

void HubMissions::ShowMissionsButton() {
  // Both conditions are needed: once closing has been requested the flag is false, so the button
  // may appear even if the window still counts as open.
  missionsButton->Object().SetActive(!WindowManager::Instance()->IsOpen(WindowId::MissionsPopup) ||
                                     !showingMissionsPopup);
  UpdateMissionsInfo();
}

void HubMissions::HideMissionsButton() { missionsButton->Object().SetActive(false); }

bool HubMissions::ShowingMissionButton() const { return missionsButton->Object().IsActiveItself(); }

// ---- The popup ----

void HubMissions::ShowMissionsPopup(bool isDelayed, Ids missionsIdToShow, Ids missionsIdToDisableEntryAnim) {
  // The map is checked first, so a request outside a map doesn't set the flag. A request made
  // while another is pending or open is dropped together with its ids.
  if (!MapController::Current() || std::exchange(showingMissionsPopup, true)) return;
  opening = Start(OpenMissionsPopup(isDelayed ? timeToOpenMissionPopup : 0, std::move(missionsIdToShow),
                                    std::move(missionsIdToDisableEntryAnim)));
}

Routine HubMissions::OpenMissionsPopup(float delay, Ids toShow, Ids withoutEntry) {
  if (delay > 0) co_await Seconds(delay);
  // The missions are selected after the delay, so the list reflects their state when the popup
  // opens and not when it was requested.
  const MissionsPopupConfiguration list{SelectCurrentMissions(toShow), withoutEntry};
  // With nothing to show the flag is cleared again, or all later requests would be refused.
  showingMissionsPopup = !list.missionsData.empty();
  if (!showingMissionsPopup) co_return;
  OnOpenMissionsPanel();
  WindowManager::Instance()->NavigateTo(WindowId::MissionsPopup, WindowViewConfiguration::With(list));
}

std::vector<MissionRecord> HubMissions::SelectCurrentMissions(const Ids& wanted) {
  std::vector<MissionRecord> active;
  if (const MissionsManager* keeper = MissionsManager::Current())
    active = keeper->GetCurrentMapActiveMissions();
  // Without ids the list stays whole. Otherwise it keeps its own order and loses what wasn't asked
  // for: active a, b, c with wanted c, b, x leaves b, c.
  if (!wanted.empty())
    std::erase_if(active,
                  [&](const MissionRecord& each) { return std::ranges::count(wanted, each->id) == 0; });
  return active;
}

void HubMissions::CloseMissionsPopup(bool hideMissionsButtonAfterClose) {
  if (!std::exchange(showingMissionsPopup, false)) return;
  // Kept in a field because the window closes later, and HandleOnWindowClosed needs the answer
  // then.
  hidesButtonAfterClose = hideMissionsButtonAfterClose;
  if (!opening.IsRunning()) return WindowManager::Instance()->ClosePopup(WindowId::MissionsPopup);
  // The window hasn't been opened yet, so no closing event will follow for this request. The wish
  // to hide the button is therefore carried out and reset here.
  opening.Stop();
  if (std::exchange(hidesButtonAfterClose, false)) HideMissionsButton();
}

void HubMissions::HandleOnWindowClosed(WindowId id) {
  if (id != WindowId::MissionsPopup) return;
  showingMissionsPopup = opening.IsRunning();  // the popup may already have been requested again
  // Reading the flag also resets it, so it counts for one closing only. If the popup closes
  // without CloseMissionsPopup, the flag is false and the button returns.
  if (!std::exchange(hidesButtonAfterClose, false)) ShowMissionsButton();
}

// ---- The characters ----

void HubMissions::InitCharacters() {
  // An earlier wait for portraits is stopped first, so that it can't fill the row for a planet
  // that is no longer selected.
  fillingRow.Stop();
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  const bool hasCrew =
      hub && hub->IsFsmInBrivoBayState() && !disableCharacterIcons &&
      std::ranges::count(worldsToHideCharacterPortraits, hub->CurrentMemoryData().memoryName) == 0;
  // If the portraits have loaded, update the row immediately, so that it doesn't flicker.
  if (hasCrew && hub->portraitAtlas) return UpdateCharactersMissions();
  HideCharacterIconsData(true);
  if (hasCrew) fillingRow = Start(UpdateCharacter());
}

Routine HubMissions::UpdateCharacter() {
  while (!BrivoBayFSM::Current()->portraitAtlas) co_await NextFrame();
  // Checks once per frame and fills the row as soon as the atlas is there. InitCharacters stops
  // this routine when the selection is shown again.
  UpdateCharactersMissions();
}

void HubMissions::UpdateCharactersMissions() {
  // Old icons go before the event is raised, because listeners add to the row and would otherwise
  // double it.
  HideCharacterIconsData(true);
  characterIconInfoContent->SetActive(true);
  OnCharacterIconsWanted(*characterIconInfoContent);
}

void HubMissions::HideCharacterIconsData(bool clearData) {
  if (clearData)
    for (SceneObject* icon : characterIconInfoContent->Children()) {
      // Deactivated as well as destroyed, so the icon is out of sight even if its destruction
      // takes effect later.
      icon->SetActive(false);
      icon->Destroy();
    }
  characterIconInfoContent->SetActive(false);
}

void HubMissions::DisableCharacterIcons() {
  // Nothing in this class resets the flag, so from here on InitCharacters takes the path that
  // empties and hides the row.
  disableCharacterIcons = true;
  InitCharacters();
}

void HubMissions::LeaveTable() {
  // Without this, portraits that finish loading late would fill the row while the table is being
  // left.
  fillingRow.Stop();
  missionAnimator->Trigger("Exit");
}

void HubMissions::ReturnToTable() {
  HideMissionsButton();
  missionAnimator->Trigger("Entry");
}

}  // namespace qv
