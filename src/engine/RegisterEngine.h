#pragma once

namespace qv {

// Makes the parts of the match engine known to content.
void RegisterEngine();

}  // namespace qv
