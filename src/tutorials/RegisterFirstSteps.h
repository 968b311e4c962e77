#pragma once

namespace qv {

// Registers the components that all tutorials share and those of the tutorials outside levels, so that
// content files can use them.
void RegisterFirstSteps();

}  // namespace qv
