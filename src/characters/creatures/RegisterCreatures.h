#pragma once

namespace qv {

// Registers the creatures and their components so that content can use them.
void RegisterCreatures();

}  // namespace qv
