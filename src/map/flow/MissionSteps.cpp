/*
 * Two flow steps that pass their work to the current MissionsManager and are not eligible without
 * one. The first waits for the manager's process to finish, and the second ends at once.
 */
#include "map/flow/MissionSteps.h"

#include "map/hub/IHubWindow.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"

namespace qv {

void ShowMissions::Describe(ClassDescription& is) { is.Named("ShowMissions"); }

void ShowMissions::Init() {
  if (MissionsManager* missions = MissionsManager::Current()) missions->OnMapFlowPreChecks();
}

bool ShowMissions::CheckCondition() {
  return MissionsManager::Current() && MissionsManager::Current()->HasMapMissionsToShow();
}

void ShowMissions::Action() {
  // Subscribe first, in case the process finishes before the call returns.
  CompleteOn(MissionsManager::OnFinishMapMissionsProcess);
  MissionsManager::Current()->ExecuteMapMissionsProcess(false);
}

void ShowMissionsButton::Describe(ClassDescription& is) { is.Named("ShowMissionsButton"); }

bool ShowMissionsButton::CheckCondition() {
  return MissionsManager::Current() && MissionsManager::Current()->HasActiveMissionsInCurrentChapter();
}

void ShowMissionsButton::Action() {
  if (IHubWindow* window = IHubWindow::Find()) window->ShowMissionsButton();
  // Completes even without a hub window, so the flow doesn't wait for a missing button.
  ActionCompleted();
}

}  // namespace qv
