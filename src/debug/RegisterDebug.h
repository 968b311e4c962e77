#pragma once

namespace qv {

// Registers the component classes of the developer tools, so that content can use them.
void RegisterDebug();

}  // namespace qv
