#include "screens/dialogs/BrivoInfoPopup.h"

#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void BrivoInfoWindow::Describe(ClassDescription& is) {
  is.Named("BrivoInfoWindow");
  is.Field("memoryName", &BrivoInfoWindow::memoryName);
  is.Field("memoryDescription", &BrivoInfoWindow::memoryDescription);
}

void BrivoInfoWindow::UpdateUI() {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (!hub) return;
  Localize::Show(memoryName, ToUpper(Localization::Get(hub->CurrentMemoryData().memoryLocalizationKey)));
  Localize::Show(memoryDescription, hub->CurrentMemoryData().memoryDescription);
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
  Object().Find<BrivoInfoWindow>()->UpdateUI();
}

void BrivoInfoWindowLogic::RightButton() {
  if (BrivoBayFSM* hub = BrivoBayFSM::Current()) hub->SelectNextMemory();
  Object().Find<BrivoInfoWindow>()->UpdateUI();
}

void BrivoInfoWindowLogic::OpenBrivoMemory() {
  BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (hub && !hub->CurrentMemoryData().Locked())
    hub->StartLoadingPlanet(hub->CurrentMemoryData().memoryName, true, true);
  WindowManager::Instance()->Back(false, ExecuteIfReady);
}

}  // namespace qv
