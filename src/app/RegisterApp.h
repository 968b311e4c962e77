#pragma once

namespace qv {

// Registers the game's root object and the components in src/app, so that content can refer to them by name.
void RegisterApp();

}  // namespace qv
