#pragma once

namespace qv {

// Registers the component classes of this folder, so that content can use them.
void RegisterAnalytics();

}  // namespace qv
