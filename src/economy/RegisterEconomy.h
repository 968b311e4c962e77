#pragma once

namespace qv {

// Registers the components and resources of the economy, so that content can use them.
void RegisterEconomy();

}  // namespace qv
