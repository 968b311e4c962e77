#pragma once

namespace qv {

// Makes the developers' tools known to content.
void RegisterDebug();

}  // namespace qv
