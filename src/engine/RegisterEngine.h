#pragma once

namespace qv {

// Registers the match engine's components so that content can use them.
void RegisterEngine();

}  // namespace qv
