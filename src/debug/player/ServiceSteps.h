#pragma once

namespace qv {

// Registers the steps of scripted players for permissions, achievements, reminders and the cloud.
void RegisterServiceSteps();

}  // namespace qv
