#pragma once

namespace qv {

// What a recorded player has to do with the cloud, achievements and reminders.
void RegisterServiceSteps();

}  // namespace qv
