/*
 * Shows the planet chosen at the hub and lets the player step to another one or enter it. The
 * window keeps no copy of the selection: UpdateUI reads it from BrivoBayFSM each time, when the
 * window is configured, after each step left or right, and when the download reports a change. The
 * play button and OpenBrivoMemory share one test for whether the planet may be entered.
 */
#include "screens/dialogs/BrivoInfoPopup.h"

#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/ChapterDownload.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Both conditions are needed, since a planet may be downloaded and still be locked.
bool MayEnterChosenPlanet(const BrivoBayFSM& hub) {
  return !hub.CurrentMemoryData().Locked() && hub.download->GetState() == ChapterDownload::State::READY;
}

}  // namespace

void BrivoInfoWindow::Describe(ClassDescription& is) {
  is.Named("BrivoInfoWindow");
  is.Field("memoryName", &BrivoInfoWindow::memoryName);
  is.Field("memoryDescription", &BrivoInfoWindow::memoryDescription);
  is.Field("picture", &BrivoInfoWindow::picture);
  is.Field("playButton", &BrivoInfoWindow::playButton);
  is.Field("lockedGraphic", &BrivoInfoWindow::lockedGraphic);
}

void BrivoInfoWindow::WhenStarted() {
  // The download can finish while the window is open. Without this subscription, the play button
  // would stay hidden until the next step left or right.
  if (const BrivoBayFSM* hub = BrivoBayFSM::Current())
    hub->download->OnChanged.Subscribe(this, &BrivoInfoWindow::UpdateUI);
}

void BrivoInfoWindow::UpdateUI() {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  // Without a hub the window keeps its current contents.
  if (!hub) return;
  // The name is translated before it is put in upper case, because changing the case of the key
  // would ask for a different key.
  Localize::Show(memoryName, ToUpper(Localization::Get(hub->CurrentMemoryData().memoryLocalizationKey)));
  Localize::Show(memoryDescription, hub->CurrentMemoryData().memoryDescription);
  picture->sprite = hub->CurrentMemoryData().picture;
  // MayEnterChosenPlanet requires an unlocked planet, which is why this button and the locked
  // graphic can't both be active.
  playButton->SetActive(MayEnterChosenPlanet(*hub));
  lockedGraphic->SetActive(hub->CurrentMemoryData().Locked());
}

void BrivoInfoWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("BrivoInfoWindowLogic");
  is.Method("LeftButton", &BrivoInfoWindowLogic::LeftButton);
  is.Method("RightButton", &BrivoInfoWindowLogic::RightButton);
  is.Method("OpenBrivoMemory", &BrivoInfoWindowLogic::OpenBrivoMemory);
}

void BrivoInfoWindowLogic::LeftButton() {
  if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->SelectPreviousMemory();
  // The subscription in WhenStarted is to the download, not to the selection, so the window is
  // refreshed here after each step.
  Object().Find<BrivoInfoWindow>()->UpdateUI();
}

void BrivoInfoWindowLogic::RightButton() {
  if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->SelectNextMemory();
  Object().Find<BrivoInfoWindow>()->UpdateUI();
}

void BrivoInfoWindowLogic::OpenBrivoMemory() {
  BrivoBayFSM* hub = BrivoBayFSM::Current();
  // Tested again because the state may have changed since the button was last updated. If the
  // planet can't be entered, nothing is loaded, but the window still goes back.
  if (hub && MayEnterChosenPlanet(*hub)) {
    hub->StartLoadingPlanet(hub->CurrentMemoryData().memoryName, true, true);
    BrivoBayWindowLogic::OnSelectMap(hub->CurrentMemoryData().memoryName);
  }
  WindowManager::Instance()->Back(false, ExecuteIfReady);
}

}  // namespace qv
