#pragma once

namespace qv {

// Makes the parts of a level known to content.
void RegisterLevelFlow();

}  // namespace qv
