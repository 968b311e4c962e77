#pragma once

#include "missions/MissionRecords.h"
#include "platform/routine/Routine.h"
#include "ui/windows/WindowId.h"

namespace qv {

// Waits until a popup that has been asked for has come and gone, or was refused.
Routine UntilPopupIsOver(WindowId popup);

// The popups of a collected mission, before a backdrop: its experience, and the rewards of a new level. The
// mission is saved together with those rewards, or after the experience if there are none; a game that ends
// sooner leaves it to be collected again.
Routine ShowMissionRewards(CollectedMissionInfo info);

// Only where a character stands.
Routine ShowStandingOf(CollectedMissionInfo info);

}  // namespace qv
