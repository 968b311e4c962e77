#pragma once

namespace qv {

// Registers the content folders "templates", "scenes" and "data" with Resources, so that LoadEverything loads
// their files and bundles find them by name.
void RegisterContent();

}  // namespace qv
