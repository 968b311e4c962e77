#pragma once

#include "missions/MissionRecords.h"
#include "platform/routine/Routine.h"
#include "ui/windows/WindowId.h"

namespace qv {

// Waits until a requested popup has closed. Returns early if the request was rejected.
Routine UntilPopupIsOver(WindowId popup);

// Shows the popups for a collected mission in front of a backdrop: the experience gained, and the rewards if
// the character reaches a new level. The mission is saved as collected together with those rewards, or after
// the experience if there are none. If the game ends before that, the mission can be collected again.
Routine ShowMissionRewards(CollectedMissionInfo info);

// Shows the popup with the character's current progress, without any rewards.
Routine ShowProgressPopup(CollectedMissionInfo info);

}  // namespace qv
