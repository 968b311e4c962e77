#pragma once

namespace qv {

// Registers the content folders templates, scenes and data, so that their files can be loaded.
void RegisterContent();

}  // namespace qv
