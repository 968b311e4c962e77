#pragma once

namespace qv {

// Lets content name the blockers and their controllers, and layouts ask for the latter.
void RegisterBlockers();

}  // namespace qv
