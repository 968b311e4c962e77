#pragma once

namespace qv {

// Registers the components of the level flow, so that content can use them.
void RegisterLevelFlow();

}  // namespace qv
