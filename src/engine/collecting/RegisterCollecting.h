#pragma once

namespace qv {

// Registers the collectables and their spawners for use in content and in layouts.
void RegisterCollecting();

}  // namespace qv
