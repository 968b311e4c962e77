#pragma once

namespace qv {

// Registers the step "reported", with which scripted players check the analytics events.
void RegisterReportSteps();

}  // namespace qv
