#pragma once

namespace qv {

// Lets content name the creatures and all that belongs to them.
void RegisterCreatures();

}  // namespace qv
