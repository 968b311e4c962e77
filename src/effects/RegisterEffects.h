#pragma once

namespace qv {

// Registers the effect classes so that content can use them.
void RegisterEffects();

}  // namespace qv
