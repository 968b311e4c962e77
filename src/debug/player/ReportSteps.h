#pragma once

namespace qv {

// Teaches the recorded player to read what the analytics have written down.
void RegisterReportSteps();

}  // namespace qv
