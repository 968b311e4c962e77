#pragma once

namespace qv {

// Registers the steps with which scripted players test permissions, achievements and reminders: "agrees",
// "completes" and "reminders". Also lets them wait for uploads to the cloud.
void RegisterServiceSteps();

}  // namespace qv
