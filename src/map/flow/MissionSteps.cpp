#include "map/flow/MissionSteps.h"

#include "map/hub/IHubWindow.h"
#include "missions/IHubMissions.h"
#include "platform/describe/Describe.h"

namespace qv {

void ShowMissions::Describe(ClassDescription& is) { is.Named("ShowMissions"); }

void ShowMissions::Init() {
  if (IHubMissions* missions = IHubMissions::Find()) missions->OnMapFlowPreChecks();
}

bool ShowMissions::CheckCondition() {
  return IHubMissions::Find() && IHubMissions::Find()->HasMapMissionsToShow();
}

void ShowMissions::Action() {
  CompleteOn(IHubMissions::Find()->OnFinishMapMissionsProcess);
  IHubMissions::Find()->ExecuteMapMissionsProcess(false);
}

void ShowMissionsButton::Describe(ClassDescription& is) { is.Named("ShowMissionsButton"); }

bool ShowMissionsButton::CheckCondition() {
  return IHubMissions::Find() && IHubMissions::Find()->HasActiveMissionsInCurrentChapter();
}

void ShowMissionsButton::Action() {
  if (IHubWindow* window = IHubWindow::Find()) window->ShowMissionsButton();
  ActionCompleted();
}

}  // namespace qv
