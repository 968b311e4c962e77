#pragma once

namespace qv {

// Registers the blockers and their controllers for use in content, and the controllers also for use in
// layouts.
void RegisterBlockers();

}  // namespace qv
